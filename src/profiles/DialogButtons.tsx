import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';

/** The two ways out of a card with fields. */
export function DialogButtons({onSave, onCancel}: {onSave: () => void; onCancel: () => void}) {
  return (
    <>
      <LimePill style={styles.save} onPress={onSave}>
        KAYDET
      </LimePill>
      <Pressable accessibilityRole="button" style={styles.cancel} onPress={onCancel}>
        <Text style={styles.cancelText}>Vazgeç</Text>
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  save: {marginTop: 20},
  cancel: {minHeight: 46, alignItems: 'center', justifyContent: 'center', marginTop: 4, marginBottom: -8},
  cancelText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
