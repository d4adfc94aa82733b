import {useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ScrollView, StyleSheet, Text} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import {Composer} from '@/kit/Composer';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {timeRange} from '@/kit/timeRange';
import {useDraft} from '@/kit/useDraft';
import {useNow} from '@/kit/useNow';
import {useWatched} from '@/kit/useWatched';
import {ChatPage} from './ChatPage';
import {useReadNotifications} from './chatNotifications';
import {type Author, LineList} from './LineList';
import {sendLine, useLiveThread} from './liveThread';
import {MatchChatBanner} from './MatchChatBanner';
import {MatchChatPlayers} from './MatchChatPlayers';
import {DEMO_ME, isOpen, matchChat, sampleLines, tellsOfLink, useChatMatch, usePin} from './matchChat';
import {PinnedLink} from './PinnedLink';

const LONGEST = 500;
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

  const now = useNow(30_000);
  const match = data?.match;
  const open = match !== undefined && isOpen(match, me, now);
  const draft = useDraft({
    name: `match ${me} ${id}`,
    longest: LONGEST,
    async send(body, key) {
      if (!supabase || !me) return null;
      const error = await sendLine(chat, me, body, key);
      return error && refusal(error, 'Mesaj gönderilemedi. Lütfen tekrar dene.');
    },
  });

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
          {data && <MatchChatPlayers players={data.players} me={me} />}
          {data !== null && <MatchChatBanner match={match} open={open} now={now} />}
          <PinnedLink postId={id} pin={pin} open={open} />
        </>
      }
      foot={
        open && (
          <>
            <ScrollView
              horizontal
              showsHorizontalScrollIndicator={false}
              keyboardShouldPersistTaps="handled"
              style={styles.replies}
              contentContainerStyle={styles.repliesContent}
            >
              {QUICK_REPLIES.map(reply => (
                <Pressable
                  key={reply}
                  accessibilityRole="button"
                  style={({pressed}) => [styles.reply, pressed && styles.pressed]}
                  onPress={() => draft.submit(reply)}
                >
                  <Text style={styles.replyText}>{reply}</Text>
                </Pressable>
              ))}
            </ScrollView>
            <Composer
              text={draft.text}
              onChange={draft.change}
              placeholder="Maç hakkında yaz…"
              maxLength={LONGEST}
              sending={draft.sending}
              onSend={() => draft.submit()}
            />
          </>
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
      ) : (
        <Notice
          icon="chatbubbles-outline"
          title={open ? 'İlk mesajı sen yaz: kort, saat, top kimde?' : 'Bu maçta hiç mesaj yazılmadı.'}
        />
      )}
    </ChatPage>
  );
}

const styles = StyleSheet.create({
  replies: {flexGrow: 0, backgroundColor: color.card},
  repliesContent: {gap: 8, paddingHorizontal: 12, paddingTop: 10},
  reply: {
    minHeight: 38,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 19,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.35)',
  },
  pressed: {backgroundColor: 'rgba(221,244,0,0.14)'},
  replyText: {fontFamily: Font.semibold, fontSize: 13.5, color: color.accent},
});
