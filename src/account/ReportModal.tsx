import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {REPORT_REASONS, type ReportReason, useBlocks} from './BlocksProvider';
import {PromptCard} from './PromptCard';

/** A member to report or block, and what of theirs it is about. */
export interface ReportTarget {
  id: string;
  name: string;
  postId?: string;
  listingId?: string;
  commentId?: string;
}

interface Props {
  visible: boolean;
  target: ReportTarget;
  onClose: () => void;
  /** Asks whether to block the member. */
  onBlock: () => void;
}

export function ReportModal({visible, target, onClose, onBlock}: Props) {
  const {report, iBlocked} = useBlocks();
  const [reason, setReason] = useState<ReportReason | null>(null);
  const [details, setDetails] = useState('');
  const [sending, setSending] = useState(false);
  const [error, setError] = useState<string | null>(null);

  function close() {
    setReason(null);
    setDetails('');
    setError(null);
    onClose();
  }

  async function send() {
    if (!reason) {
      setError('Bir sebep seç.');
      return;
    }
    setSending(true);
    const {id: userId, postId, listingId, commentId} = target;
    const result = await report({userId, reason, details, postId, listingId, commentId});
    setSending(false);
    if (result.error) {
      setError(result.error);
      return;
    }
    close();
    showAlert(
      'Şikâyetin alındı',
      'Teşekkürler. Şikâyetini en geç 24 saat içinde inceleyeceğiz. İstersen bu kişiyi engelleyebilirsin.',
    );
  }

  return (
    <Modal visible={visible} transparent animationType="fade" statusBarTranslucent onRequestClose={close}>
      <PromptCard style={styles.card}>
        <ScrollView contentContainerStyle={styles.content} keyboardShouldPersistTaps="handled">
          <Text style={styles.eyebrow}>ŞİKÂYET ET</Text>
          <Text role="heading" style={styles.title}>
            {target.name}
          </Text>
          <Text style={styles.label}>SEBEP</Text>
          <View role="radiogroup" aria-label="Sebep" style={styles.reasons}>
            {REPORT_REASONS.map(({value, label}) => {
              const chosen = value === reason;
              return (
                <Pressable
                  key={value}
                  accessibilityRole="radio"
                  accessibilityState={{checked: chosen}}
                  style={[styles.reason, chosen && styles.chosen]}
                  onPress={() => {
                    setReason(value);
                    setError(null);
                  }}
                >
                  <View style={[styles.mark, chosen && styles.chosenMark]}>
                    {chosen && <View style={styles.core} />}
                  </View>
                  <Text style={styles.reasonText}>{label}</Text>
                </Pressable>
              );
            })}
          </View>
          <Text style={styles.label}>AÇIKLAMA (İSTEĞE BAĞLI)</Text>
          <TextInput
            accessibilityLabel="Açıklama"
            multiline
            maxLength={1000}
            placeholder="Ne oldu? Kısaca anlat."
            placeholderTextColor={color.faint}
            value={details}
            onChangeText={setDetails}
            style={styles.details}
          />
          {error && (
            <Text role="alert" style={styles.error}>
              {error}
            </Text>
          )}
          <Pressable
            accessibilityRole="button"
            accessibilityState={{busy: sending, disabled: sending}}
            disabled={sending}
            style={[styles.send, sending && styles.sending]}
            onPress={send}
          >
            {sending ? <ActivityIndicator color={color.text} /> : <Text style={styles.sendText}>ŞİKÂYETİ GÖNDER</Text>}
          </Pressable>
          {!iBlocked(target.id) && (
            <Pressable
              accessibilityRole="button"
              style={styles.way}
              onPress={() => {
                close();
                onBlock();
              }}
            >
              <Text style={styles.blockText}>Bu kişiyi engelle</Text>
            </Pressable>
          )}
          <Pressable accessibilityRole="button" style={styles.way} onPress={close}>
            <Text style={styles.wayText}>Vazgeç</Text>
          </Pressable>
        </ScrollView>
      </PromptCard>
    </Modal>
  );
}

const RED = '#C2414F';

const styles = StyleSheet.create({
  card: {borderColor: color.line},
  content: {padding: 20, paddingBottom: 12},
  eyebrow: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4, color: color.danger},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 26,
    lineHeight: 30,
    color: color.text,
    marginTop: 4 + dotRoom.marginTop,
  },
  label: {
    fontFamily: Font.black,
    fontSize: 11,
    letterSpacing: 1.2,
    color: color.faint,
    marginTop: 18,
    marginBottom: 8,
  },
  reasons: {gap: 8},
  reason: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.04)',
  },
  chosen: {borderColor: RED, backgroundColor: 'rgba(194,65,79,0.16)'},
  mark: {
    width: 20,
    height: 20,
    borderRadius: 10,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
    borderColor: 'rgba(255,255,255,0.4)',
  },
  chosenMark: {borderColor: RED},
  core: {width: 10, height: 10, borderRadius: 5, backgroundColor: RED},
  reasonText: {flex: 1, fontFamily: Font.medium, fontSize: 15, lineHeight: 20, color: color.text},
  details: {
    minHeight: 88,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.04)',
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 21,
    color: color.text,
    textAlignVertical: 'top',
  },
  error: {fontFamily: Font.bold, fontSize: 13, lineHeight: 19, color: color.danger, marginTop: 12},
  send: {
    minHeight: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 16,
    marginBottom: 4,
    borderRadius: 26,
    borderWidth: 1,
    borderColor: RED,
    backgroundColor: 'rgba(194,65,79,0.32)',
  },
  sending: {opacity: 0.7},
  sendText: {fontFamily: Font.black, fontSize: 14, letterSpacing: 0.6, color: color.text},
  way: {minHeight: 46, alignItems: 'center', justifyContent: 'center'},
  blockText: {fontFamily: Font.semibold, fontSize: 15, color: color.danger},
  wayText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
