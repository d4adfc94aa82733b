import {useLocalSearchParams} from 'expo-router';
import {type ReactNode, useEffect} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {MoreButton} from '@/account/MoreButton';
import {useReportBlockMenu} from '@/account/useReportBlockMenu';
import {Font} from '@/kit/Font';
import {glass} from '@/kit/glass';
import {goBack} from '@/kit/goBack';
import {LoadFailed} from '@/kit/LoadFailed';
import {Notice} from '@/kit/Notice';
import {Pressable} from '@/kit/Pressable';
import {redirectToTab} from '@/kit/redirectToTab';
import {SectionScreen} from '@/kit/SectionScreen';
import {useInTime} from '@/kit/useInTime';
import {usePhoto} from '@/kit/usePhoto';
import {BadgeShelf} from '@/matches/BadgeShelf';
import {EloCompare} from '@/matches/EloCompare';
import {useMatches} from '@/matches/MatchesProvider';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player} from '@/matches/players';
import {SportsmanshipSummary} from '@/matches/SportsmanshipSummary';
import {usePlayer} from '@/matches/usePlayer';
import {AchievementsCard} from '@/ranking/AchievementsCard';
import {HeadToHead} from './HeadToHead';
import {PlayerHero, useAbout} from './PlayerHero';
import {RecentMatches} from './RecentMatches';
import {SeasonCard} from './SeasonCard';

const leave = () => goBack('/explore');

/** Another member's page. The member's own link leads to the profile tab. */
export function PlayerProfileScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const refresh = usePlayers(state => state.refresh);
  const {player, loading, error, retry} = usePlayer(id);
  const isMe = player?.isMe === true;

  // biome-ignore lint/correctness/useExhaustiveDependencies: each member's page brings the directory up to date
  useEffect(() => {
    refresh();
  }, [id, refresh]);
  useEffect(() => {
    if (isMe) redirectToTab('/profile');
  }, [isMe]);

  if (player && !isMe) return <PlayerProfile key={id} player={player} />;
  if (loading || isMe) return <Waiting />;
  return (
    <Frame title="Oyuncu" actions={<BackPill />}>
      <View style={styles.box}>
        {error ? (
          <LoadFailed message={error} onRetry={retry} />
        ) : (
          <Notice icon="person-outline" title="Oyuncu bulunamadı" />
        )}
      </View>
    </Frame>
  );
}

const Waiting = () => (
  <Frame title="Oyuncu" actions={<BackPill />}>
    <View style={styles.box}>
      <ActivityIndicator color="#FFFFFF" />
    </View>
  </Frame>
);

function PlayerProfile({player}: {player: Player}) {
  const isLive = usePlayers(state => state.isLive);
  const myPoints = useMatches(state => state.playerPoints);
  const {id, name, avatarUrl} = player;
  const {photo, onPhotoError} = usePhoto(avatarUrl);
  const {open, modal} = useReportBlockMenu({id, name: name ?? 'Oyuncu'}, {afterBlock: leave});
  const about = useAbout(id, isLive);
  const inTime = useInTime(about.known);
  if (inTime === 'waiting') return <Waiting />;
  const actions = (
    <View style={styles.actions}>
      {isLive && <MoreButton light onPress={open} />}
      <BackPill />
    </View>
  );
  return (
    <>
      <Frame
        title={name ?? 'Oyuncu'}
        photo={photo}
        onPhotoError={onPhotoError}
        actions={actions}
        hero={<PlayerHero player={player} hasPhoto={photo !== null} about={about} late={inTime === 'late'} />}
      >
        <View style={styles.cards}>
          <SeasonCard player={player} />
          {myPoints !== null && <EloCompare myPoints={myPoints} theirPoints={player.points} name={name ?? 'Oyuncu'} />}
          <RecentMatches memberId={id} />
          {isLive && (
            <>
              <HeadToHead otherId={id} otherName={name ?? 'Oyuncu'} />
              <SportsmanshipSummary userId={id} />
              <AchievementsCard userId={id} />
              <BadgeShelf userId={id} />
            </>
          )}
        </View>
      </Frame>
      {modal}
    </>
  );
}

interface FrameProps {
  title: string;
  photo?: string | null;
  onPhotoError?: () => void;
  actions: ReactNode;
  hero?: ReactNode;
  children: ReactNode;
}

const Frame = ({title, photo, onPhotoError, actions, hero, children}: FrameProps) => (
  <SectionScreen
    theme="night"
    title={title}
    subtitle=""
    hideIntro
    headerActions={actions}
    profileBackgroundImage={photo ?? undefined}
    onPhotoError={onPhotoError}
    heroContent={hero}
    middleContent={children}
  />
);

const BackPill = () => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="Geri"
    hitSlop={8}
    style={({pressed}) => [styles.back, pressed && styles.pressed]}
    onPress={leave}
  >
    <Text style={styles.backText}>‹ Geri</Text>
  </Pressable>
);

const styles = StyleSheet.create({
  box: {minHeight: 300, justifyContent: 'center'},
  actions: {flexDirection: 'row', alignItems: 'center', gap: 8},
  cards: {gap: 14, marginTop: 14},
  back: {
    ...glass.normal,
    height: 34,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 17,
    boxShadow: 'none',
  },
  backText: {fontFamily: Font.semibold, fontSize: 14, color: '#FFFFFF'},
  pressed: {opacity: 0.7},
});
