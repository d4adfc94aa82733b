import {ActivityIndicator, ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {SheetAction} from './ChatSheet';
import {GroupPhoto} from './GroupPhoto';
import type {ChatGroup, ChatGroupMember} from './groups';
import {MemberLine} from './MemberLine';

interface Props {
  group: ChatGroup;
  members: ChatGroupMember[];
  photoBusy: boolean;
  onAdd: () => void;
  onRename: () => void;
  onPhoto: () => void;
  onRemovePhoto: () => void;
  onRemove: (memberId: string) => void;
  onLeave: () => void;
}

/** The members of a group. Its owner can change it; everybody adds friends and can leave. */
export function GroupMenu({group, members, photoBusy, ...on}: Props) {
  const me = useMemberId();
  const isOwner = group.owner_id === me;

  const photo = (
    <>
      <GroupPhoto url={group.avatar_url} size={72} />
      {photoBusy && (
        <View style={styles.busy}>
          <ActivityIndicator color={color.accent} />
        </View>
      )}
    </>
  );

  return (
    <ScrollView showsVerticalScrollIndicator={false}>
      <View style={styles.head}>
        {isOwner ? (
          <Pressable accessibilityRole="button" accessibilityLabel="Grup fotoğrafını değiştir" onPress={on.onPhoto}>
            {photo}
            <View style={styles.camera}>
              <Text style={styles.cameraIcon}>
                <Ic name="camera" size={13} />
              </Text>
            </View>
          </Pressable>
        ) : (
          <View accessible role="img" aria-label="Grup fotoğrafı">
            {photo}
          </View>
        )}
        <View style={styles.copy}>
          <Text numberOfLines={2} role="heading" style={styles.name}>
            {group.name}
          </Text>
          <Text style={styles.count}>{`${members.length} üye`}</Text>
        </View>
      </View>

      {members.map(({user_id, profile}) => (
        <MemberLine
          key={user_id}
          name={profile?.full_name ?? null}
          url={profile?.avatar_url ?? null}
          label={`${user_id === me ? 'Sen' : (profile?.full_name ?? 'Oyuncu')}${user_id === group.owner_id ? '  · kurucu' : ''}`}
        >
          {isOwner && user_id !== me && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Üyeyi çıkar"
              hitSlop={10}
              onPress={() =>
                ask('Üyeyi çıkar', `${profile?.full_name ?? 'Üye'} gruptan çıkarılsın mı?`, 'Çıkar', () =>
                  on.onRemove(user_id),
                )
              }
            >
              <Text style={styles.remove}>
                <Ic name="remove-circle-outline" size={22} />
              </Text>
            </Pressable>
          )}
        </MemberLine>
      ))}

      <View style={styles.line} />
      <SheetAction icon="person-add-outline" label="Arkadaş ekle" onPress={on.onAdd} />
      {isOwner && (
        <SheetAction
          icon="camera-outline"
          label={group.avatar_url ? 'Fotoğrafı değiştir' : 'Grup fotoğrafı ekle'}
          onPress={on.onPhoto}
        />
      )}
      {isOwner && group.avatar_url && (
        <SheetAction
          icon="trash-outline"
          label="Fotoğrafı kaldır"
          onPress={() => ask('Grup fotoğrafı', 'Fotoğraf kaldırılsın mı?', 'Kaldır', on.onRemovePhoto)}
        />
      )}
      {isOwner && <SheetAction icon="pencil" label="Adını değiştir" onPress={on.onRename} />}
      <SheetAction
        danger
        icon="exit-outline"
        label="Gruptan ayrıl"
        onPress={() =>
          ask('Gruptan ayrıl', 'Gruptan ayrılırsan mesajları göremezsin. Emin misin?', 'Ayrıl', on.onLeave)
        }
      />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 16, paddingHorizontal: 4, paddingBottom: 14},
  busy: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 36,
    backgroundColor: 'rgba(12,16,20,0.6)',
  },
  camera: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: color.sheet,
    backgroundColor: color.accent,
  },
  cameraIcon: {color: color.onAccent},
  copy: {flex: 1, minWidth: 0},
  name: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 26, color: color.text},
  count: {fontFamily: Font.regular, fontSize: 14, color: color.faint, marginTop: 2},
  remove: {color: color.danger},
  line: {height: 1, marginVertical: 8, backgroundColor: color.line},
});
