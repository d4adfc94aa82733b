import {useLocalSearchParams} from 'expo-router';
import {useEffect, useRef, useState} from 'react';
import {KeyboardAvoidingView, ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {Composer} from '@/kit/Composer';
import {color} from '@/kit/color';
import {cutText} from '@/kit/cutText';
import {Font} from '@/kit/Font';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {PageHeader} from '@/kit/PageHeader';
import {showAlert} from '@/kit/showAlert';
import {SupportAvatar} from './SupportAvatar';
import {SupportBubble} from './SupportBubble';
import {markAnswersRead, useSupportThread, writeToSupport} from './useSupportThread';

const LONGEST_MESSAGE = 2000;
const LONGEST_QUESTION = 500;

/** The member's conversation with the operators. Another screen may bring a question along as `text`. */
export function SupportChatScreen() {
  const {text: question} = useLocalSearchParams<{text?: string | string[]}>();
  const memberId = useMemberId();
  const {rows, unread, loading, failed, reload} = useSupportThread(memberId);
  const [text, setText] = useState(typeof question === 'string' ? cutText(question, LONGEST_QUESTION) : '');
  const [sending, setSending] = useState(false);
  const list = useRef<ScrollView>(null);
  const toEnd = () => list.current?.scrollToEnd({animated: false});

  // biome-ignore lint/correctness/useExhaustiveDependencies: a failed mark is tried again with the next load
  useEffect(() => {
    if (memberId && unread) markAnswersRead(memberId);
  }, [rows, memberId]);

  async function send() {
    const body = cutText(text.trim(), LONGEST_MESSAGE);
    if (!memberId || !body) return;
    setSending(true);
    const sent = await writeToSupport(memberId, body);
    setSending(false);
    if (!sent) {
      showAlert('Gönderilemedi', 'Lütfen tekrar dene.');
      return;
    }
    setText(current => (current === text ? '' : current)); // what was typed meanwhile stays
    reload(); // an answer may have come
  }

  return (
    <SafeAreaView edges={['left', 'right', 'bottom']} style={styles.page}>
      <PageHeader
        title="PELTO SUPPORT"
        subtitle={<Text style={styles.official}>Resmi PELTO destek hattı</Text>}
        picture={<SupportAvatar size={40} />}
        parent="/messages"
      />
      <KeyboardAvoidingView behavior="padding" style={styles.body}>
        <ScrollView
          ref={list}
          style={styles.list}
          contentContainerStyle={styles.messages}
          keyboardShouldPersistTaps="handled"
          onContentSizeChange={toEnd}
          onLayout={toEnd} // the keyboard came up
        >
          {loading && <Loading />}
          {failed && <LoadFailed message="Mesajların yüklenemedi." onRetry={reload} />}
          {!loading && !failed && !rows.length && (
            <View style={styles.empty}>
              <Text style={styles.emptyText}>
                PELTO ekibine buradan yazabilirsin. Mesajların yöneticilere iletilir.
              </Text>
            </View>
          )}
          {rows.map(row => (
            <SupportBubble key={row.id} message={row} />
          ))}
        </ScrollView>
        <Composer
          text={text}
          onChange={setText}
          placeholder="PELTO SUPPORT'a yaz…"
          maxLength={LONGEST_MESSAGE}
          sending={sending}
          onSend={send}
        />
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.card},
  official: {color: color.accent},
  body: {flex: 1},
  list: {flex: 1, backgroundColor: color.page},
  messages: {flexGrow: 1, gap: 10, paddingHorizontal: 12, paddingVertical: 16},
  empty: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', padding: 32},
  emptyText: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, textAlign: 'center'},
});
