import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {glass, glassText} from '@/kit/glass';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {upper} from '@/kit/upper';

interface Props<Value> {
  title: string;
  body: string;
  reasons: {label: string; value: Value}[];
  confirm: string;
  danger?: boolean;
  /** Answers whether it went through; the sheet stays open when it did not. */
  onPick: (value: Value) => Promise<boolean>;
  onClose: () => void;
}

/** A question with one answer out of a few, before something that the others hear of. */
export function ReasonSheet<Value>({title, body, reasons, confirm, danger = false, onPick, onClose}: Props<Value>) {
  const insets = useSafeAreaInsets();
  const [chosen, setChosen] = useState<{label: string; value: Value} | null>(null);
  const [busy, setBusy] = useState(false);
  const ink = danger ? glassText.danger : glassText.primary;

  async function send() {
    if (!chosen) return showAlert(title, 'Bir sebep seç.');
    setBusy(true);
    const done = await onPick(chosen.value);
    setBusy(false);
    if (done) onClose();
  }
  return (
    <GlassSheet title={title} bottomInset={insets.bottom} style={styles.sheet}>
      <ScrollView style={styles.scroll} contentContainerStyle={styles.body} showsVerticalScrollIndicator={false}>
        <Text style={styles.text}>{body}</Text>
        <Text style={styles.label}>SEBEP</Text>
        <View style={styles.chips} role="radiogroup" aria-label="Sebep">
          {reasons.map(reason => {
            const on = chosen?.label === reason.label;
            return (
              <Pressable
                key={reason.label}
                accessibilityRole="radio"
                accessibilityState={{checked: on}}
                style={[styles.chip, on && styles.chosen]}
                onPress={() => setChosen(reason)}
              >
                <Text style={[styles.chipText, on && styles.chosenText]}>{reason.label}</Text>
              </Pressable>
            );
          })}
        </View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={upper(confirm)}
          accessibilityState={{busy, disabled: busy}}
          disabled={busy}
          style={({pressed}) => [styles.send, danger ? glass.danger : glass.primary, pressed && styles.pressed]}
          onPress={send}
        >
          {busy ? (
            <ActivityIndicator color={ink} />
          ) : (
            <Text style={[styles.sendText, {color: ink}]}>{upper(confirm)}</Text>
          )}
        </Pressable>
        <Pressable accessibilityRole="button" style={styles.cancel} onPress={onClose}>
          <Text style={styles.cancelText}>Vazgeç</Text>
        </Pressable>
      </ScrollView>
    </GlassSheet>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%', borderBottomWidth: 0},
  scroll: {flexGrow: 0, flexShrink: 1},
  body: {gap: 12},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  label: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1, color: color.faint},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  chosen: {borderColor: color.accent, backgroundColor: color.accent},
  chipText: {fontFamily: Font.semibold, fontSize: 14, color: color.soft},
  chosenText: {fontFamily: Font.bold, color: color.onAccent},
  send: {
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 23,
    marginTop: 4,
  },
  pressed: {transform: [{scale: 0.98}]},
  sendText: {fontFamily: Font.black, fontSize: 13.5, textAlign: 'center'},
  cancel: {height: 40, alignItems: 'center', justifyContent: 'center'},
  cancelText: {fontFamily: Font.semibold, fontSize: 14.5, color: color.soft},
});
