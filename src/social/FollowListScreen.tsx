import {useLocalSearchParams} from 'expo-router';
import {memo, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {RowList} from '@/kit/RowList';
import {space} from '@/kit/space';
import {TopFade} from '@/kit/TopFade';
import {useClearEnd} from '@/kit/useClearEnd';
import {usePlayer} from '@/matches/usePlayer';
import {useFollows} from './FollowsProvider';
import {type FollowKind, type FollowListEntry, useFollowCounts, useFollowList} from './followLists';
import {MEMBER_ROW_HEIGHT, MemberRow} from './MemberRow';
import {PillButton} from './PillButton';

export function FollowListScreen() {
  const list = useClearEnd(styles.list);
  const params = useLocalSearchParams<{id: string; kind?: string}>();
  const me = useMemberId();
  const id = params.id === 'me' ? me : params.id;
  const [kind, setKind] = useState<FollowKind>(params.kind === 'following' ? 'following' : 'followers');
  const {followers, following} = useFollowCounts(id);
  const {items, loading, failed, reload, isLive} = useFollowList(id, kind);
  const {isHidden} = useBlocks();
  const {player: member, loading: searching, error} = usePlayer(id ?? '');
  const isNobody = isLive && !member && !searching && !error;

  const tab = (value: FollowKind, label: string) => (
    <Pressable
      accessibilityRole="tab"
      accessibilityState={{selected: kind === value}}
      style={[styles.tab, kind === value && styles.selectedTab]}
      onPress={() => setKind(value)}
    >
      <Text style={[styles.tabText, kind === value && styles.selectedText]}>{label}</Text>
    </Pressable>
  );
  const shown = items.filter(item => !isHidden(item.id));
  return (
    <View style={styles.page}>
      <PageHeader
        title={member?.name ?? 'Oyuncu'}
        subtitle={member?.username ? `@${member.username}` : undefined}
        parent="/profile"
      />
      {isNobody ? (
        <Notice icon="person-outline" title="Oyuncu bulunamadı" />
      ) : (
        <>
          <View role="tablist" style={styles.tabs}>
            {tab('followers', `${grouped(followers)} TAKİPÇİ`)}
            {tab('following', `${grouped(following)} TAKİP`)}
          </View>
          <View style={styles.body}>
            <TopFade height={30} />
            {!isLive && <Notice icon="people-outline" title="Takip listelerini görmek için giriş yapmalısın." />}
            {/* After a tap on a follow button the list reloads where it stands. */}
            {isLive && loading && !items.length && <Loading />}
            {failed && <LoadFailed message="Takip listesi yüklenemedi." onRetry={reload} />}
            {isLive && !failed && (!loading || items.length > 0) && (
              <RowList
                rows={shown}
                renderRow={renderEntry}
                rowHeight={MEMBER_ROW_HEIGHT}
                atFirst={12}
                contentContainerStyle={list}
                none={
                  <Notice
                    icon="people-outline"
                    title={kind === 'followers' ? 'Henüz takipçi yok.' : 'Henüz kimse takip edilmiyor.'}
                  />
                }
              />
            )}
          </View>
        </>
      )}
    </View>
  );
}

const Entry = memo(function Entry({entry}: {entry: FollowListEntry}) {
  const me = useMemberId();
  const followed = useFollows(state => state.isFollowing(entry.id));
  const toggleFollow = useFollows(state => state.toggleFollow);
  const details = [entry.username && `@${entry.username}`, `${grouped(entry.points)} puan`, entry.district];
  return (
    <MemberRow member={entry} detail={details.filter(Boolean).join(' · ')}>
      {entry.id !== me && (
        <PillButton
          label={followed ? 'TAKİPTE' : 'TAKİP ET'}
          quiet={!followed}
          onPress={() => toggleFollow(entry.id)}
        />
      )}
    </MemberRow>
  );
});

const renderEntry = (entry: FollowListEntry) => <Entry entry={entry} />;

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  tabs: {flexDirection: 'row', margin: space.lg, marginBottom: 0, gap: space.sm},
  tab: {
    flex: 1,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: color.fill,
  },
  selectedTab: {backgroundColor: color.accent},
  tabText: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 0.4, color: color.soft},
  selectedText: {color: color.onAccent},
  body: {flex: 1, marginTop: space.sm},
  list: {flexGrow: 1, paddingTop: space.md, paddingBottom: space.xxl},
});
