import {router} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {cutText} from '@/kit/cutText';
import {EnergyButton} from '@/kit/EnergyButton';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useMembers} from '@/matches/useMembers';
import {useFriends} from '@/social/FriendsProvider';
import {groupErrorText, LONGEST_GROUP_NAME} from './groups';
import {MemberLine} from './MemberLine';

const turkish = new Intl.Collator('tr');

/** A name and some friends make a group. */
export function NewGroupScreen() {
  const {friendIds, load, refresh} = useFriends();
  const {findMember} = useMembers(friendIds);
  const [name, setName] = useState('');
  const [chosen, setChosen] = useState<string[]>([]);
  const [busy, setBusy] = useState(false);
  const onceInFront = useOnceInFront();

  const friends = friendIds
    .map(id => ({id, name: findMember(id)?.name ?? '', url: findMember(id)?.avatarUrl ?? null}))
    .sort((a, b) => turkish.compare(a.name, b.name));
  const incomplete = !name.trim() || !chosen.length;
  const toggle = (id: string) =>
    setChosen(ids => (ids.includes(id) ? ids.filter(other => other !== id) : [...ids, id]));

  async function create() {
    if (!supabase || busy) return;
    if (!name.trim()) return showAlert('Grup adı', 'Gruba bir ad ver.');
    if (!chosen.length) return showAlert('Üyeler', 'En az bir arkadaşını seç.');
    setBusy(true);
    const {data: id, error} = await supabase.rpc('create_chat_group', {p_name: name.trim(), p_members: chosen});
    setBusy(false);
    if (error) showAlert('Grup kurulamadı', groupErrorText(error));
    else onceInFront(() => router.replace(`/messages/group/${id}`));
  }

  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      <PageHeader
        title="Yeni grup"
        parent="/messages"
        right={
          <Pressable
            accessibilityRole="button"
            accessibilityLabel="Grubu kur"
            accessibilityState={{busy, disabled: busy || incomplete}}
            disabled={busy || incomplete}
            hitSlop={12}
            onPress={create}
          >
            {busy ? (
              <ActivityIndicator color={color.accent} />
            ) : (
              <Text style={[styles.create, incomplete && styles.dimmed]}>Kur</Text>
            )}
          </Pressable>
        }
      />
      <KeyboardRoom style={styles.body}>
        <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
          <View style={styles.nameField}>
            <Text style={styles.nameIcon}>
              <Ic name="people" size={20} />
            </Text>
            <TextInput
              value={name}
              onChangeText={next => setName(cutText(next, LONGEST_GROUP_NAME))}
              placeholder="Grup adı (ör. Pazar sabahı çiftler)"
              placeholderTextColor={color.faint}
              cursorColor={color.accent}
              selectionColor={color.accent}
              style={styles.name}
            />
          </View>
          <Text role="heading" style={styles.heading}>
            {`ARKADAŞLARIN ${chosen.length ? `· ${chosen.length} seçildi` : ''}`}
          </Text>
          <Text style={styles.note}>Gruba sadece arkadaşlarını ekleyebilirsin.</Text>
          {supabase && load === 'pending' && <Loading />}
          {load === 'error' && <LoadFailed message="Arkadaşların yüklenemedi." onRetry={refresh} />}
          {(!supabase || load === 'success') && !friends.length && (
            <Notice
              icon="people-outline"
              title="Henüz arkadaşın yok. Önce oyuncuları arkadaş olarak ekle."
              actionLabel="Arkadaş bul"
              onAction={() => router.push('/friends')}
            />
          )}
          {friends.map(friend => {
            const on = chosen.includes(friend.id);
            return (
              <Pressable
                key={friend.id}
                accessibilityRole="checkbox"
                accessibilityState={{checked: on}}
                accessibilityLabel={friend.name || 'Oyuncu'}
                onPress={() => toggle(friend.id)}
              >
                <MemberLine name={friend.name || null} url={friend.url} label={friend.name || 'Oyuncu'}>
                  <Text style={[styles.check, on && styles.checked]}>
                    <Ic name={on ? 'checkmark-circle' : 'ellipse-outline'} size={26} />
                  </Text>
                </MemberLine>
              </Pressable>
            );
          })}
        </ScrollView>
        <View style={styles.foot}>
          <EnergyButton
            icon={<Ic name="people" size={18} />}
            label={chosen.length ? `Grubu kur · ${chosen.length + 1} kişi` : 'Grubu kur'}
            busy={busy}
            disabled={incomplete}
            onPress={create}
          />
        </View>
      </KeyboardRoom>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flex: 1},
  create: {fontFamily: Font.bold, fontSize: 16, color: color.accent},
  dimmed: {opacity: 0.4},
  form: {flexGrow: 1, paddingHorizontal: 16, paddingVertical: 18},
  nameField: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 54,
    paddingHorizontal: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  nameIcon: {color: color.accent},
  name: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    fontFamily: Font.regular,
    fontSize: 16,
    color: color.text,
    outlineWidth: 0,
  },
  heading: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: color.soft, marginTop: 24},
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.faint, marginTop: 4, marginBottom: 8},
  check: {color: color.faint},
  checked: {color: color.accent},
  foot: {paddingHorizontal: 16, paddingVertical: 12},
});
