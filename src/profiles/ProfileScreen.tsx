import {useIsFetching} from '@tanstack/react-query';
import {useFocusEffect} from 'expo-router';
import {useCallback, useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {confirmSignOut} from '@/account/confirmations';
import {profileKey} from '@/account/profile';
import {useMemberId} from '@/account/useMemberId';
import {reload} from '@/backend/reload';
import {onAppRefresh} from '@/kit/appRefresh';
import {color} from '@/kit/color';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {SectionScreen} from '@/kit/SectionScreen';
import {usePhoto} from '@/kit/usePhoto';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {BadgeShelf} from '@/matches/BadgeShelf';
import {useMatches} from '@/matches/MatchesProvider';
import {SportsmanshipSummary} from '@/matches/SportsmanshipSummary';
import {useCurrentRanking} from '@/matches/useCurrentRanking';
import {AchievementsCard} from '@/ranking/AchievementsCard';
import {LevelTestPrompt} from '@/ranking/LevelTestPrompt';
import {AgeSheet} from './AgeSheet';
import {DetailedStats} from './DetailedStats';
import {EditMenu, type ProfileField} from './EditMenu';
import {GenderSheet} from './GenderSheet';
import {MainMenu} from './MainMenu';
import {OwnHero} from './OwnHero';
import {PointsTrendChart} from './PointsTrendChart';
import {ProfileCard} from './ProfileCard';
import {ProfileCompleteCard} from './ProfileCompleteCard';
import {ProfileHeaderActions} from './ProfileHeaderActions';
import {ProfileMatchHistory} from './ProfileMatchHistory';
import {RankPlaces} from './RankPlaces';
import {RegionManagerSheet} from './RegionManagerSheet';
import {RegionPickerSheet} from './RegionPickerSheet';
import {SignOutButton} from './SignOutButton';
import {SocialLinksSheet} from './SocialLinksSheet';

/** The member's own profile, with the sheets that change it. One of them at a time is open. */
export function ProfileScreen() {
  const {control} = usePullRefresh();
  const name = useMatches(state => state.playerName);
  const {photo, onPhotoError} = usePhoto(useMatches(state => state.currentPlayerAvatarUri));
  const [sheet, setSheet] = useState<'menu' | 'edit' | ProfileField | 'newRegion' | null>(null);
  const close = () => setSheet(null);
  const closeGender = () => setSheet(open => (open === 'gender' ? null : open)); // its answer may come late
  useEffect(() => onAppRefresh(reloadFigures), []);
  const {session, profile, refreshProfile} = useAuth();
  useFocusEffect(useCallback(() => void refreshProfile(), [refreshProfile])); // points may have changed meanwhile
  useCurrentRanking();
  const missing = session !== null && profile === null;
  return (
    <>
      <SectionScreen
        theme="night"
        title={name}
        subtitle=""
        hideIntro
        headerActions={<ProfileHeaderActions onMenu={() => setSheet('menu')} />}
        profileBackgroundImage={missing ? undefined : (photo ?? undefined)}
        onPhotoError={onPhotoError}
        heroContent={missing ? <ProfileMissing /> : <OwnHero hasPhoto={photo !== null} onEdit={setSheet} />}
        middleContent={missing ? null : <Cards />}
        refreshControl={control}
      />
      <MainMenu visible={sheet === 'menu'} onClose={close} />
      <EditMenu visible={sheet === 'edit'} onClose={close} onEdit={setSheet} />
      <AgeSheet visible={sheet === 'age'} onClose={close} />
      <GenderSheet visible={sheet === 'gender'} onClose={closeGender} />
      <SocialLinksSheet visible={sheet === 'links'} onClose={close} />
      <RegionManagerSheet visible={sheet === 'regions'} onClose={close} onAdd={() => setSheet('newRegion')} />
      <RegionPickerSheet visible={sheet === 'newRegion'} onClose={close} />
    </>
  );
}

const FIGURES = ['follows', 'play-style', 'sportsmanship', 'badges', 'achievements', 'is-coach'];
const reloadFigures = () => Promise.all(FIGURES.map(data => reload([data])));

/** In place of the profile of a member who opened the app without a connection. */
function ProfileMissing() {
  const {refreshProfile} = useAuth();
  const loading = useIsFetching({queryKey: profileKey(useMemberId())}) > 0;
  return loading ? <Loading /> : <LoadFailed message="Profilin yüklenemedi." onRetry={refreshProfile} />;
}

/** What stands under the hero. Each card follows its own data. */
function Cards() {
  const {signOut} = useAuth();
  const memberId = useMemberId();
  const {matches, activePlayerRegion, playerPoints, server} = useMatches();
  return (
    <View style={styles.cards}>
      {memberId && <ProfileCompleteCard userId={memberId} />}
      {memberId && <LevelTestPrompt userId={memberId} />}
      {server.known ? (
        <ProfileMatchHistory matches={matches} />
      ) : (
        <ProfileCard eyebrow="LİGE KATILDIĞINDAN BERİ" title="Maç kayıtları">
          {server.failed ? (
            <LoadFailed small message="Maçların yüklenemedi." onRetry={server.refresh} />
          ) : (
            <ActivityIndicator color={color.accent} />
          )}
        </ProfileCard>
      )}
      <RankPlaces activeRegion={activePlayerRegion} />
      {server.known && playerPoints !== null && <PointsTrendChart matches={matches} playerPoints={playerPoints} />}
      {memberId && (
        <>
          <SportsmanshipSummary userId={memberId} />
          <AchievementsCard own userId={memberId} />
          <BadgeShelf userId={memberId} />
        </>
      )}
      {server.known && <DetailedStats matches={matches} />}
      {memberId && <SignOutButton label="ÇIKIŞ YAP" onPress={() => confirmSignOut(signOut)} />}
    </View>
  );
}

const styles = StyleSheet.create({cards: {gap: 14, marginTop: 14}});
