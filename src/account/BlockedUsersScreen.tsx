import {keepPreviousData, useQuery} from '@tanstack/react-query';
import {useState} from 'react';
import {ActivityIndicator, FlatList, StyleSheet, Text, View} from 'react-native';
import {supabase} from '@/backend/client';
import {readByIds} from '@/backend/readByIds';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';
import {TopFade} from '@/kit/TopFade';
import {useClearEnd} from '@/kit/useClearEnd';
import {relationsQuery, useBlocks} from './BlocksProvider';
import {useMemberId} from './useMemberId';

interface BlockedMember {
  id: string;
  full_name: string | null;
  username: string | null;
  avatar_url: string | null;
}

/** Whom the member has blocked, and the way to lift each block. */
export function BlockedUsersScreen() {
  const list = useClearEnd(styles.list);
  const blockedByMe = useBlocks(state => state.blockedByMe);
  const relations = useQuery(relationsQuery(useMemberId()));
  const {data, isError, refetch} = useQuery({
    queryKey: ['blocked-members', blockedByMe],
    enabled: !relations.isLoading && !relations.isLoadingError, // without them nobody seems to be blocked
    queryFn: () => loadMembers(blockedByMe),
    placeholderData: keepPreviousData, // the others stay on screen when one block is lifted
  });
  const members = data?.filter(({id}) => blockedByMe.includes(id));
  return (
    <View style={styles.page}>
      <PageHeader title="Engellenen kullanıcılar" parent="/profile" />
      <View style={styles.body}>
        <TopFade height={24} />
        {members ? (
          <FlatList
            data={members}
            renderItem={renderMember}
            keyExtractor={({id}) => id}
            contentContainerStyle={list}
            ListEmptyComponent={<NobodyBlocked />}
          />
        ) : isError || relations.isLoadingError ? (
          <LoadFailed
            message="Engellediğin kişiler yüklenemedi."
            onRetry={relations.isLoadingError ? relations.refetch : refetch}
          />
        ) : (
          <Loading />
        )}
      </View>
    </View>
  );
}

async function loadMembers(ids: string[]): Promise<BlockedMember[]> {
  const client = supabase;
  if (!client || !ids.length) return [];
  const rows = await readByIds(ids, group =>
    client.from('profiles').select('id, full_name, username, avatar_url').in('id', group),
  );
  if (!rows) throw new Error('The blocked members could not be read');
  return ids.flatMap(id => rows.find(row => row.id === id) ?? []);
}

const renderMember = ({item}: {item: BlockedMember}) => <BlockedRow member={item} />;

function BlockedRow({member}: {member: BlockedMember}) {
  const unblock = useBlocks(state => state.unblock);
  const [busy, setBusy] = useState(false);
  const name = member.full_name ?? 'Oyuncu';

  async function lift() {
    setBusy(true);
    const {error} = await unblock(member.id);
    setBusy(false);
    if (error) showAlert('Engel kaldırılamadı', error);
  }

  return (
    <View style={styles.row}>
      <MemberPhoto name={name} url={member.avatar_url} size={46} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        {member.username && (
          <Text numberOfLines={1} style={styles.username}>
            @{member.username}
          </Text>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${name} engelini kaldır`}
        accessibilityState={{busy, disabled: busy}}
        disabled={busy}
        hitSlop={6}
        style={({pressed}) => [styles.button, pressed && styles.pressed]}
        onPress={lift}
      >
        {busy ? (
          <ActivityIndicator size="small" color={color.text} />
        ) : (
          <Text style={styles.buttonText}>ENGELİ KALDIR</Text>
        )}
      </Pressable>
    </View>
  );
}

function NobodyBlocked() {
  return (
    <Notice
      icon="shield-checkmark-outline"
      title="Engellediğin kimse yok."
      message="Bir oyuncunun profilindeki ⋯ menüsünden engelleyebilirsin."
    />
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flex: 1},
  list: {flexGrow: 1, paddingTop: space.lg, paddingBottom: space.xxl},
  row: {flexDirection: 'row', alignItems: 'center', gap: space.md, paddingHorizontal: space.lg, paddingVertical: 10},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  username: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  button: {
    minWidth: 124,
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  pressed: {opacity: 0.6},
  buttonText: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 0.3, color: color.text},
});
