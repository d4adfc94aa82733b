/*
 * Lists members for operators, with a choice of kind and a search box above the list. loadMembers
 * reads the operators' ids first and then up to 300 profiles, since the operator mark and one of
 * the filters depend on those ids. Typed text narrows the loaded rows on the device, and in the
 * unfiltered view it also goes to useMemberSearch, whose hits are appended without duplicates. The
 * merged array then feeds the count in the subtitle, the list and the empty state.
 */
import {router, useLocalSearchParams} from 'expo-router';
import {memo, useState} from 'react';
import {FlatList, StyleSheet, Text, View} from 'react-native';
import {suspensionOf} from '@/account/suspension';
import {A} from '@/admin/A';
import {AdminList} from '@/admin/AdminList';
import {AdminPage} from '@/admin/AdminPage';
import {adminStyles} from '@/admin/adminStyles';
import {Choices} from '@/admin/Choices';
import {dayText} from '@/admin/moments';
import {Tag} from '@/admin/Tag';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import type {Backend} from '@/admin/useWrites';
import {serverNow, serverStamp} from '@/backend/serverTime';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {lower} from '@/kit/lower';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {useClearEnd} from '@/kit/useClearEnd';
import {useMemberSearch} from '@/matches/useMemberSearch';
import {PenaltyTag} from './PenaltyTag';

/**
 * In milliseconds: 7 × 24 × 3,600,000 = 604,800,000. loadMembers negates it to reach back from the
 * server's time.
 */
const WEEK = 7 * 24 * 60 * 60 * 1000;

/**
 * The keys double as the values that the route's mode parameter may carry, so renaming one breaks
 * links that use it. label goes on the choice, title on the page.
 */
const MEMBER_LIST_MODES = {
  all: {label: 'Tümü', title: 'Üyeler'},
  week: {label: 'Son 7 gün', title: 'Son 7 günde katılanlar'},
  banned: {label: 'Banlı', title: 'Banlı üyeler'},
  admins: {label: 'Yöneticiler', title: 'Yöneticiler'},
} as const;
type Mode = keyof typeof MEMBER_LIST_MODES;
const modes = Object.entries(MEMBER_LIST_MODES).map(([mode, {label}]) => ({value: mode as Mode, label}));

/**
 * A failure of either request comes back as a value, with null data beside the error, so the
 * caller handles one shape.
 */
async function loadMembers(backend: Backend, mode: Mode) {
  const {data: operators, error} = await backend.from('app_admins').select('user_id');
  if (error) return {data: null, error};
  const operatorIds = operators.map(({user_id}) => user_id);
  // The count embed arrives as an array with one object, which is flattened further down. The
  // database applies the filters added next before the limit, so a filtered view gets its own 300
  // newest and not a slice of the general 300.
  let members = backend
    .from('profiles')
    .select(
      'id, full_name, username, district, city, points, avatar_url, created_at, banned_until, penalties:user_penalties(count)',
    )
    .order('created_at', {ascending: false})
    .limit(300);
  if (mode === 'week') members = members.gte('created_at', serverStamp(-WEEK));
  // Postgres reads the text 'now' as its current time, so the database's clock decides. A null
  // banned_until matches no comparison and drops out.
  if (mode === 'banned') members = members.gt('banned_until', 'now');
  if (mode === 'admins') members = members.in('id', operatorIds);
  const answer = await members;
  if (answer.error) return answer;
  // Turns penalties from [{count: 2}] into 2, and a missing entry into 0, so that the line can
  // compare a plain number.
  const rows = answer.data.map(({penalties, ...member}) => ({
    ...member,
    penalties: penalties[0]?.count ?? 0,
    operator: operatorIds.includes(member.id),
  }));
  return {data: rows, error: null};
}
type Listed = NonNullable<Awaited<ReturnType<typeof loadMembers>>['data']>[number];
/** The search knows less of the others. */
type Member = Pick<Listed, 'id' | 'full_name' | 'username' | 'district' | 'city' | 'points' | 'avatar_url'> &
  Partial<Listed>;

/**
 * The newest members, all or those of one kind, and below them whom a search finds among all others. Each opens the page where
 * operators act on them.
 */
export function AdminMembers() {
  const list = useClearEnd(styles.list);
  const {mode: asked} = useLocalSearchParams<{mode?: string}>();
  // An absent or unknown parameter gives 'all'. The parameter sets just the initial state; later
  // choices on the page don't touch the route.
  const [mode, setMode] = useState<Mode>(modes.find(({value}) => value === asked)?.value ?? 'all');
  const [search, setSearch] = useState('');
  const {data, error, refetch} = useRead(['members', mode], backend => loadMembers(backend, mode));
  const sought = lower(search.trim());
  // Stays undefined until data has loaded. Null fields are skipped, and a match within one of the
  // four is enough.
  const found = data?.filter(({full_name, username, district, city}) =>
    [full_name, username, district, city].some(text => text && lower(text).includes(sought)),
  );
  const listed = sought ? found : data;
  // Hits aren't checked for their kind, so they are wanted just in the view without a filter. One
  // letter filters the loaded rows; from two letters on the search goes beyond them.
  const everywhere = mode === 'all' && sought.length > 1;
  const {hits, note, failed} = useMemberSearch(everywhere ? search : '');
  // A hit already on show is dropped, as its id would give FlatList the same key twice. One that
  // is loaded but missed by the local filter takes its full row from data. The rest are renamed
  // into the shape of a row.
  const others = hits
    .filter(({id}) => !listed?.some(member => member.id === id))
    .map(
      ({name, avatarUrl, ...member}): Member =>
        data?.find(({id}) => id === member.id) ?? {...member, full_name: name, avatar_url: avatarUrl},
    );
  const rows: Member[] | undefined = listed && [...listed, ...others];
  // Without a note, a wider search counts as still running. The note of a failed search replaces
  // this text when the list is empty and stands below the rows otherwise.
  const nobody = everywhere && !note ? 'Aranıyor…' : 'Bu görünümde üye yok.';
  // The FlatList does the scrolling, so the page is told not to. Taps are handled while the
  // keyboard is up, so the first one opens a member and isn't spent on closing the keyboard.
  return (
    <AdminPage title={MEMBER_LIST_MODES[mode].title} subtitle={rows && `${rows.length} üye`} scroll={false}>
      <FlatList
        data={rows}
        keyExtractor={({id}) => id}
        renderItem={({item}) => <MemberLine member={item} />}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={list}
        ListHeaderComponent={
          <View style={styles.head}>
            <Choices options={modes} value={mode} onChange={setMode} />
            <TextField
              value={search}
              onChangeText={setSearch}
              placeholder="İsim, kullanıcı adı ya da semt ara"
              autoCorrect={false}
            />
          </View>
        }
        ListEmptyComponent={
          <AdminList rows={rows} error={error} onRetry={refetch} empty={failed && note ? note : nobody} />
        }
        ListFooterComponent={failed && rows?.length ? <Text style={adminStyles.empty}>{note}</Text> : null}
      />
    </AdminPage>
  );
}

/**
 * Typing renders the page again, but loaded rows pass the filter as the same objects, so memo can
 * skip their lines.
 */
const MemberLine = memo(function MemberLine({member}: {member: Member}) {
  // The defaults serve search hits that lack these fields. Such a line shows no ban or penalty
  // tag, which doesn't prove that the member has none.
  const {id, full_name, username, district, city, created_at, banned_until = null, penalties = 0} = member;
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => router.push(`/admin/member/${id}`)}
      style={({pressed}) => [styles.member, pressed && styles.pressed]}
    >
      <MemberPhoto name={full_name} url={member.avatar_url} size={42} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={adminStyles.strong}>
          {full_name ?? 'Üye'}
          {username && <Text style={adminStyles.muted}>{`  @${username}`}</Text>}
        </Text>
        <Text numberOfLines={1} style={adminStyles.muted}>
          {[district, city].filter(Boolean).join(', ') || 'Semt yok'}
          {created_at && ` · ${dayText(created_at)}`}
        </Text>
        <View style={adminStyles.wrapRow}>
          {member.operator && <Tag label="YÖNETİCİ" tone={A.accent} />}
          {suspensionOf({banned_until}, serverNow()) && <Tag label="BANLI" tone={A.danger} />}
          {penalties > 0 && <PenaltyTag count={penalties} />}
        </View>
      </View>
      <Text style={styles.points}>{grouped(member.points)}</Text>
      <Text style={styles.arrow}>
        <Ic name="chevron-forward" size={16} />
      </Text>
    </Pressable>
  );
});

/**
 * minWidth 0 lets copy shrink below the width of its text, so a long name is cut off and doesn't
 * push out the points.
 */
const styles = StyleSheet.create({
  list: {padding: 16, paddingBottom: 48},
  head: {gap: 12, marginBottom: 12},
  member: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingVertical: 10,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
  pressed: {opacity: 0.6},
  copy: {flex: 1, minWidth: 0, gap: 2},
  points: {fontFamily: Font.black, fontSize: 14, color: A.accent},
  arrow: {color: A.faint},
});
