import {useSegments} from 'expo-router';
import {useRef, useState} from 'react';
import {useSuspensionNotice} from '@/account/BanGate';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {openPage} from '@/kit/openPage';
import {openTab} from '@/kit/openTab';
import {showAlert} from '@/kit/showAlert';
import {useNow} from '@/kit/useNow';
import {useMatches} from '@/matches/MatchesProvider';
import {type MatchResult, RESULT_COLUMNS} from '@/matches/matchRecords';
import {RateSheet} from '@/matches/RateSheet';
import {resultTeams} from '@/matches/resultTeams';
import {type Notification, useNotifications} from '@/social/NotificationsProvider';
import {MatchAlertCard} from './MatchAlertCard';
import {alertOf, listingIn, nextAlert} from './matchAlerts';
import {ShareCardSheet} from './ShareCardSheet';
import {shareDataFromResult} from './shareCardData';

/** A prompt that the member followed: to rate the other side or to share the card. */
interface Followed {
  kind: string;
  postId: string;
  result: MatchResult;
}

/** Puts fresh notifications about matches in front of the member, one at a time. */
export function MatchAlertGate() {
  const memberId = useMemberId();
  const {isLive, items, markRead} = useNotifications();
  const onSignIn = (useSegments()[0] as string | undefined) === 'auth';
  const {posts, results, known, failed} = useMatches(state => state.server);
  const suspended = useSuspensionNotice() !== null; // what the app shows then stands in front of everything
  const now = useNow();
  const [dismissed, setDismissed] = useState<number[]>([]);
  const left = useRef(new Set<number>());
  const [followed, setFollowed] = useState<Followed | null>(null);
  const close = () => setFollowed(null);

  if (followed?.kind === 'share_prompt') {
    return (
      <ShareCardSheet data={shareDataFromResult(followed.result)} onClose={close} rewardPostId={followed.postId} />
    );
  }
  if (followed) {
    const unranked = resultTeams(followed.result, memberId).myUnranked;
    return (
      <RateSheet
        source="match"
        refId={followed.postId}
        targets={otherSide(followed.result, memberId)}
        unranked={unranked}
        onClose={close}
        onSaved={() => {
          close();
          if (!unranked) showAlert('Teşekkürler', 'Değerlendirmen kaydedildi, 1 PELTO puanı hesabına eklendi.');
        }}
      />
    );
  }

  const hasBegun = (listingId: string) =>
    posts.some(({id, expires_at}) => id === listingId && Date.parse(expires_at) <= now);
  const hasOutcome = (listingId: string) =>
    posts.some(({id, status}) => id === listingId && status !== 'open') ||
    results.some(({post_id, status}) => post_id === listingId && status !== 'void');
  const ready = isLive && !onSignIn && !suspended && (known || failed);
  const notification = ready ? nextAlert(items, dismissed, hasBegun, hasOutcome) : undefined;
  const alert = notification && alertOf(notification);
  if (!notification || !alert) return null;

  function leave({id}: Notification) {
    left.current.add(id);
    setDismissed([...left.current]);
    markRead(id);
  }
  async function follow(shown: Notification) {
    const {id, kind, link} = shown;
    const postId = kind === 'rate_prompt' || kind === 'share_prompt' ? listingIn(link) : null;
    const result = postId && (await fetchResult(postId));
    if (left.current.has(id)) return; // put off while it was read
    leave(shown);
    if (!postId) return openPage(link ?? '/matches');
    if (result) setFollowed({kind, postId, result});
    else openTab('/matches');
  }
  return (
    <MatchAlertCard
      key={notification.id}
      alert={alert}
      notification={notification}
      onAction={() => follow(notification)}
      onLater={() => leave(notification)}
    />
  );
}

async function fetchResult(postId: string): Promise<MatchResult | null> {
  const answer = await supabase
    ?.from('match_results')
    .select(RESULT_COLUMNS)
    .eq('post_id', postId)
    .eq('status', 'confirmed')
    .maybeSingle();
  return (answer?.data as MatchResult | null | undefined) ?? null;
}

/** Whom the member played against. */
function otherSide(result: MatchResult, memberId: string | null) {
  const {reporter_id, partner_id, opponent_id, opponent2_id, reporter, partner, opponent, opponent2} = result;
  const isReporting = memberId === reporter_id || memberId === partner_id;
  const players = isReporting
    ? [[opponent_id, opponent] as const, [opponent2_id, opponent2] as const]
    : [[reporter_id, reporter] as const, [partner_id, partner] as const];
  return players.flatMap(([id, profile]) => (id ? {id, name: profile?.full_name || 'Oyuncu'} : []));
}
