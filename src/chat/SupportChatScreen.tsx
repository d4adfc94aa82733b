import {useLocalSearchParams} from 'expo-router';
import {useEffect} from 'react';
import {StyleSheet, Text} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {cutText} from '@/kit/cutText';
import {DraftComposer} from '@/kit/DraftComposer';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {useFocusReload} from '@/kit/useFocusReload';
import {ChatPage} from './ChatPage';
import {MessageList} from './MessageList';
import {SupportAvatar} from './SupportAvatar';
import {SupportBubble} from './SupportBubble';
import {markAnswersRead, type SupportChatMessage, useSupportThread, writeToSupport} from './useSupportThread';

const LONGEST_MESSAGE = 2000;
const LONGEST_QUESTION = 500;

/** The member's conversation with the operators. Another screen may bring a question along as `text`. */
export function SupportChatScreen() {
  const {text: question} = useLocalSearchParams<{text?: string | string[]}>();
  const memberId = useMemberId();
  const {rows, unread, loading, failed, reload} = useSupportThread(memberId);
  useFocusReload(reload);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a failed mark is tried again with the next load
  useEffect(() => {
    if (memberId && unread) markAnswersRead(memberId);
  }, [rows, memberId]);

  async function send(body: string, key: string) {
    if (!memberId) return 'Yazmak için giriş yapmalısın.';
    if (!(await writeToSupport(memberId, body, key))) return 'Lütfen tekrar dene.';
    reload(); // an answer may have come
    return null;
  }

  return (
    <ChatPage
      header={
        <PageHeader
          title="PELTO SUPPORT"
          subtitle={<Text style={styles.official}>Resmi PELTO destek hattı</Text>}
          picture={<SupportAvatar size={40} />}
          parent="/messages"
        />
      }
      foot={
        <DraftComposer
          name={`support ${memberId}`}
          placeholder="PELTO SUPPORT'a yaz…"
          longest={LONGEST_MESSAGE}
          first={typeof question === 'string' ? cutText(question, LONGEST_QUESTION) : ''}
          send={send}
        />
      }
    >
      {loading && <Loading />}
      {failed && <LoadFailed message="Mesajların yüklenemedi." onRetry={reload} />}
      {!loading && !failed && !rows.length && (
        <Notice
          icon="chatbubbles-outline"
          title="PELTO ekibine buradan yazabilirsin. Mesajların yöneticilere iletilir."
        />
      )}
      {rows.length > 0 && <MessageList rows={rows} keyOf={keyOf} isOwn={isOwn} renderRow={renderRow} />}
    </ChatPage>
  );
}

const keyOf = ({id}: SupportChatMessage) => String(id);
const isOwn = ({from_admin}: SupportChatMessage) => !from_admin;
const renderRow = (message: SupportChatMessage) => <SupportBubble message={message} />;

const styles = StyleSheet.create({official: {color: color.accent}});
