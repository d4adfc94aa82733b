import {useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import {DraftComposer} from '@/kit/DraftComposer';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {timeRange} from '@/kit/timeRange';
import {useKeyboardOpen} from '@/kit/useKeyboardOpen';
import {useNow} from '@/kit/useNow';
import {useWatched} from '@/kit/useWatched';
import {ChatPage} from './ChatPage';
import {useReadNotifications} from './chatNotifications';
import {type Author, LineList} from './LineList';
import {sendLine, useLiveThread} from './liveThread';
import {MatchChatBanner} from './MatchChatBanner';
import {MatchChatPlayers} from './MatchChatPlayers';
import {closingMoment, DEMO_ME, isOpen, matchChat, sampleLines, tellsOfLink, useChatMatch, usePin} from './matchChat';
import {PinnedLink} from './PinnedLink';

const QUICK_REPLIES = ['Kortu ayırttım', 'Top bende', '5 dk gecikeceğim', 'Korttayım, geldim'];

/** Where the players of a match talk until an hour after its start. */
export function MatchChatScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  return <MatchChat key={id} id={id} />;
}

function MatchChat({id}: {id: string}) {
  const member = useMemberId();
  const me = supabase ? member : DEMO_ME;
  const chat = matchChat(id);
  const {data, failed, reload} = useChatMatch(id);
  const {pin, reload: reloadPin} = usePin(id);
  const thread = useLiveThread(chat, me, line => {
    if (tellsOfLink(line)) reloadPin();
  });
  const [samples] = useState(sampleLines);
  const lines = supabase ? thread.lines : samples;
  useReadNotifications(`/match-chat/${id}`, lines.at(-1)?.id, useWatched());

  const typing = useKeyboardOpen();
  const now = useNow(30_000);
  const match = data?.match;
  const open = match !== undefined && isOpen(match, me, now);
  async function send(body: string, key: string) {
    if (!supabase || !me) return 'Mesaj göndermek için giriş yapmalısın.';
    const error = await sendLine(chat, me, body, key);
    return error && refusal(error, 'Mesaj gönderilemedi. Lütfen tekrar dene.');
  }

  function authorOf(memberId: string): Author {
    const player = data?.players.find(player => player.id === memberId);
    return {name: player?.full_name ?? 'Oyuncu', url: player?.avatar_url ?? null, pictured: player !== undefined};
  }

  return (
    <ChatPage
      header={
        <>
          <PageHeader
            title="Maç sohbeti"
            subtitle={
              match ? `${match.venue} · ${match.match_date} ${timeRange(match.match_time)}` : data !== null && ' '
            }
            subtitleLines={2}
            parent="/matches"
          />
          {data && !typing && <MatchChatPlayers players={data.players} me={me} />}
          {data !== null && !typing && <MatchChatBanner match={match} open={open} now={now} />}
          <PinnedLink postId={id} pin={pin} open={open} aside={typing} />
        </>
      }
      foot={
        open && (
          <DraftComposer
            name={`match ${me} ${id}`}
            placeholder="Maç hakkında yaz…"
            longest={500}
            quickReplies={QUICK_REPLIES}
            send={send}
          />
        )
      }
    >
      {data === null ? (
        <Notice icon="tennisball-outline" title="Maç bulunamadı." />
      ) : failed ? (
        <LoadFailed message="Maç sohbeti yüklenemedi." onRetry={reload} />
      ) : thread.failure ? (
        <LoadFailed
          message={refusal(thread.failure, 'Mesajlar yüklenemedi.', {
            missing: 'Maç sohbeti henüz sunucuda kurulu değil.',
          })}
          onRetry={thread.reload}
        />
      ) : !data || (supabase && thread.loading) ? (
        <Loading />
      ) : lines.length ? (
        <LineList lines={lines} me={me} authorOf={authorOf} />
      ) : open ? (
        <Notice icon="chatbubbles-outline" title="İlk mesajı sen yaz: kort, saat, top kimde?" />
      ) : (
        // Afterwards the chat is deleted, and the banner says so.
        now < closingMoment(data.match) && <Notice icon="chatbubbles-outline" title="Bu maçta hiç mesaj yazılmadı." />
      )}
    </ChatPage>
  );
}
