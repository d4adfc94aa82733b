import {router} from 'expo-router';
import {memo, useDeferredValue, useState} from 'react';
import {FlatList, StyleSheet, Text, TextInput, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {AreaTabs} from '@/kit/AreaTabs';
import {type AreaScope, isInArea} from '@/kit/areaScope';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {HeaderLink} from '@/kit/HeaderLink';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {useClearEnd} from '@/kit/useClearEnd';
import {useFocusReload} from '@/kit/useFocusReload';
import {type Court, INDOOR_LABEL, isFound, SURFACE_LABEL, useCourts} from './courts';

const suggest = () => router.push('/court/suggest');

/** The directory of courts, around the member first. */
export function CourtsScreen() {
  const list = useClearEnd(styles.list);
  const {profile} = useAuth();
  const {data: courts, error, refetch} = useCourts();
  useFocusReload(refetch);
  const [chosen, setScope] = useState<AreaScope>();
  const scope = chosen ?? (profile?.district ? 'district' : 'all');
  const [search, setSearch] = useState('');
  const wanted = useDeferredValue(search); // typing never waits for the list
  const shown = courts?.filter(court => (!profile || isInArea(court, profile, scope)) && isFound(court, wanted));

  return (
    <KeyboardRoom style={styles.page}>
      <PageHeader title="Kort rehberi" right={<HeaderLink label="Kort öner" onPress={suggest} />} />
      <View style={styles.filters}>
        <TextInput
          value={search}
          onChangeText={setSearch}
          placeholder="Kort ya da semt ara"
          accessibilityLabel="Kort ya da semt ara"
          placeholderTextColor={color.faint}
          selectionColor={color.accent}
          cursorColor={color.accent}
          style={styles.search}
        />
        {profile && (
          <AreaTabs
            home={profile}
            scope={scope}
            onChange={setScope}
            accent={color.accent}
            accentText={color.onAccent}
          />
        )}
      </View>
      {shown ? (
        <FlatList
          data={shown}
          renderItem={renderCourt}
          keyExtractor={byPlace}
          keyboardShouldPersistTaps="handled"
          initialNumToRender={10}
          contentContainerStyle={list}
          ListEmptyComponent={
            <Notice
              icon="tennisball-outline"
              title={scope === 'all' ? 'Kort bulunamadı.' : 'Bu bölgede henüz kayıtlı kort yok.'}
              actionLabel="İlk kortu sen öner"
              onAction={suggest}
            />
          }
        />
      ) : error ? (
        <LoadFailed message={error.message} onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </KeyboardRoom>
  );
}

/** As in the ranking: rows measured at another place, or gaps between them, would mislead the list into drawing all. */
const byPlace = (_: Court, index: number) => String(index);
const renderCourt = ({item}: {item: Court}) => <CourtRow court={item} />;

const CourtRow = memo(function CourtRow({court}: {court: Court}) {
  const {id, name, district, city, indoor, surface, price_note} = court;
  const facts = [`${district}, ${city}`, indoor && INDOOR_LABEL[indoor], surface && SURFACE_LABEL[surface]];
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.row, pressed && styles.pressed]}
      onPress={() => router.push(`/court/${id}`)}
    >
      <View style={styles.badge}>
        <Text style={styles.badgeIcon}>
          <Ic name="tennisball" size={19} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={2} style={styles.name}>
          {name}
        </Text>
        <Text numberOfLines={2} style={styles.facts}>
          {facts.filter(Boolean).join(' · ')}
        </Text>
        {price_note && <Text style={styles.price}>{price_note}</Text>}
      </View>
      <Text style={styles.facts}>
        <Ic name="chevron-forward" size={18} />
      </Text>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  filters: {gap: 10, paddingHorizontal: 16, paddingVertical: 12},
  search: {
    height: 46,
    paddingHorizontal: 16,
    borderRadius: 23,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
    fontFamily: Font.medium,
    fontSize: 15,
    color: color.text,
  },
  list: {flexGrow: 1, paddingHorizontal: 16, paddingBottom: 40},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    padding: 14,
    borderRadius: 18,
    backgroundColor: color.card,
  },
  pressed: {opacity: 0.8},
  badge: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  badgeIcon: {color: color.onAccent},
  copy: {flex: 1, gap: 3},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  facts: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.faint},
  price: {fontFamily: Font.semibold, fontSize: 13, color: color.accent},
});
