import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {inServerTime} from '@/backend/serverTime';
import {dotRoom, Font} from '@/kit/Font';
import {LimeHeading} from '@/kit/LimeHeading';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {openTab} from '@/kit/openTab';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {SmallButton} from '@/kit/SmallButton';
import {useClearEnd} from '@/kit/useClearEnd';
import {useFocusReload} from '@/kit/useFocusReload';
import {usePullRefresh} from '@/kit/usePullRefresh';
import {CHALLENGE_BONUS} from '@/matches/projectElo';
import {Bolt} from './ChallengeScreen';
import {type Challenge, effectiveStatus, useMyChallenges} from './challenges';
import {IncomingChallenge} from './IncomingChallenge';
import {PastChallenge} from './PastChallenge';
import {SentChallenge} from './SentChallenge';

/** The challenges of the last 30 days: those to answer, those that wait, and what became of the rest. */
export function ChallengesScreen() {
  const column = useClearEnd(styles.column);
  const me = useMemberId();
  const {data: challenges, error, dataUpdatedAt, refetch} = useMyChallenges(me);
  useFocusReload(refetch);
  const now = inServerTime(dataUpdatedAt);
  const {control} = usePullRefresh();

  const waits = (challenge: Challenge) => effectiveStatus(challenge, now) === 'pending';
  const incoming = challenges?.filter(challenge => waits(challenge) && challenge.challenged_id === me) ?? [];
  const sent = challenges?.filter(challenge => waits(challenge) && challenge.challenger_id === me) ?? [];
  const past = challenges?.filter(challenge => !waits(challenge)) ?? [];
  return (
    <View style={styles.page}>
      <PageHeader title="Meydan okumalar" picture={<Bolt />} />
      <ScrollView refreshControl={me ? control : undefined} contentContainerStyle={column}>
        <View style={styles.intro}>
          <Text role="heading" style={styles.introTitle}>
            Sıralamada yüksel
          </Text>
          <Text style={styles.introText}>
            Semtinde senden en fazla 10 sıra yukarıdaki bir oyuncunun profiline gir ve{' '}
            <Text style={styles.lime}>Meydan oku</Text>
            {` de. Kazanırsan normal puana ek +${CHALLENGE_BONUS} bonus alırsın.`}
          </Text>
          <View style={styles.start}>
            <SmallButton label="Sıralamadan rakip seç" onPress={() => openTab('/explore')} />
          </View>
        </View>
        {!me && <Notice icon="flash" title="Meydan okuma için giriş yapmalısın." />}
        {me && !challenges && (error ? <LoadFailed message={error.message} onRetry={refetch} /> : <Loading />)}
        <Section title={`SANA GELENLER (${incoming.length})`}>
          {incoming.map(challenge => (
            <IncomingChallenge key={challenge.id} challenge={challenge} />
          ))}
        </Section>
        <Section title={`GÖNDERDİKLERİN (${sent.length}/3)`}>
          {sent.map(challenge => (
            <SentChallenge key={challenge.id} challenge={challenge} />
          ))}
        </Section>
        <Section title="SON 30 GÜN">
          {past.map(challenge => (
            <PastChallenge
              key={challenge.id}
              challenge={challenge}
              status={effectiveStatus(challenge, now)}
              mine={challenge.challenger_id === me}
            />
          ))}
        </Section>
        {me && challenges?.length === 0 && <Text style={styles.empty}>Henüz meydan okuma yok.</Text>}
      </ScrollView>
    </View>
  );
}

function Section({title, children}: {title: string; children: ReactNode[]}) {
  return (
    children.length > 0 && (
      <>
        <LimeHeading>{title}</LimeHeading>
        {children}
      </>
    )
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  column: {flexGrow: 1, gap: 12, padding: 16, paddingBottom: 48},
  intro: {gap: 8, padding: 18, borderRadius: 24, backgroundColor: P.purple},
  introTitle: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 29, color: P.text},
  introText: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: P.muted},
  lime: {fontFamily: Font.bold, color: P.lime},
  start: {alignSelf: 'flex-start', marginTop: 4},
  empty: {paddingVertical: 24, fontFamily: Font.medium, fontSize: 15, color: P.muted, textAlign: 'center'},
});
