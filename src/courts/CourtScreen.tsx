import {router, useLocalSearchParams} from 'expo-router';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {GoneError} from '@/backend/foundRow';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Loading} from '@/kit/Loading';
import {openExternal, webAddress} from '@/kit/openExternal';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {Tags} from '@/kit/Tags';
import {Unavailable} from '@/kit/Unavailable';
import {upper} from '@/kit/upper';
import {useClearEnd} from '@/kit/useClearEnd';
import {type Court, INDOOR_LABEL, mapsUrl, SURFACE_LABEL, useCourt, useCourtMatchCount} from './courts';

/** One court: where it is, how to reach it, and the way to a match there. */
export function CourtScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data: court, error, refetch} = useCourt(id);
  return (
    <View style={styles.page}>
      <PageHeader title="Kort" parent="/courts" />
      {court && !(error instanceof GoneError) ? (
        <Details court={court} />
      ) : error ? (
        <Unavailable error={error} icon="location-outline" onRetry={refetch} />
      ) : (
        <Loading />
      )}
    </View>
  );
}

function Details({court}: {court: Court}) {
  const column = useClearEnd(styles.column);
  const {name, district, city, indoor, surface, court_count, lighting, phone, website} = court;
  const played = useCourtMatchCount(court);
  const tags = [
    indoor && INDOOR_LABEL[indoor],
    surface && SURFACE_LABEL[surface],
    court_count && `${court_count} kort`,
    lighting && 'Işıklı',
  ].filter(tag => typeof tag === 'string');
  return (
    <ScrollView contentContainerStyle={column}>
      <View style={styles.hero}>
        <Text style={styles.place}>{upper([district, city].filter(Boolean).join(', '))}</Text>
        <Text role="heading" style={styles.name}>
          {name}
        </Text>
        <Tags tags={tags} />
        {court.status === 'pending' && (
          <Text style={styles.pending}>
            <Ic name="time" size={14} /> Onay bekliyor (sadece sen görüyorsun)
          </Text>
        )}
      </View>
      <View style={styles.actions}>
        <Action icon="navigate" label="Yol tarifi" url={mapsUrl(court)} />
        {phone && <Action icon="call" label="Ara" url={`tel:${phone.replace(/\s/g, '')}`} />}
        {website && <Action icon="globe" label="Web" url={webAddress(website)} />}
      </View>
      <View style={styles.box}>
        <Row icon="location" text={court.address} />
        <Row icon="cash" text={court.price_note} />
        <Row icon="call" text={phone} />
        <Row icon="information-circle" text={court.note} />
        <Row
          icon="tennisball"
          text={
            played === undefined
              ? null
              : played > 0
                ? `PELTO'da bu kortta ${played} maç oynandı`
                : "PELTO'da bu kortta henüz maç yok"
          }
        />
      </View>
      <LimePill
        style={styles.play}
        onPress={() => router.push({pathname: '/create-match', params: {venue: name, city, district}})}
      >
        <Ic name="add-circle" size={19} /> Bu kortta maç oluştur
      </LimePill>
      <Text style={styles.closing}>Bilgiler yanlış ya da eksikse PELTO SUPPORT'a yaz, düzeltelim.</Text>
    </ScrollView>
  );
}

function Action({icon, label, url}: {icon: IconName; label: string; url: string}) {
  return (
    <Pressable
      accessibilityRole="link"
      style={({pressed}) => [styles.action, pressed && styles.pressed]}
      onPress={() => openExternal(url)}
    >
      <Text style={styles.actionIcon}>
        <Ic name={icon} size={22} />
      </Text>
      <Text style={styles.actionText}>{label}</Text>
    </Pressable>
  );
}

function Row({icon, text}: {icon: IconName; text: string | null}) {
  if (!text) return null;
  return (
    <View style={styles.row}>
      <Text style={styles.rowIcon}>
        <Ic name={icon} size={17} />
      </Text>
      <Text style={styles.rowText}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  column: {gap: 12, padding: 16, paddingBottom: 48},
  hero: {gap: 8, padding: 20, borderRadius: 24, backgroundColor: color.raised},
  place: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.2, color: color.accent},
  name: {fontFamily: Font.extrabold, fontSize: 26, lineHeight: 32, color: color.text},
  pending: {fontFamily: Font.semibold, fontSize: 13, color: '#FFD54A'},
  actions: {flexDirection: 'row', gap: 10},
  action: {flex: 1, alignItems: 'center', gap: 5, paddingVertical: 14, borderRadius: 18, backgroundColor: color.card},
  actionIcon: {color: color.accent},
  actionText: {fontFamily: Font.semibold, fontSize: 13, color: color.text},
  pressed: {opacity: 0.75},
  box: {gap: 12, padding: 16, borderRadius: 20, backgroundColor: color.card},
  row: {flexDirection: 'row', gap: 10},
  rowIcon: {lineHeight: 21, color: color.accent},
  rowText: {flex: 1, fontFamily: Font.regular, fontSize: 15, lineHeight: 21, color: color.soft},
  play: {marginTop: 4},
  closing: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.faint, textAlign: 'center'},
});
