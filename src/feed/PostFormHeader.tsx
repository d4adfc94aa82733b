import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {CloseButton} from '@/kit/CloseButton';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {goBack} from '@/kit/goBack';
import {Pressable} from '@/kit/Pressable';

interface Props {
  editing: boolean;
  saving?: boolean;
  /** Missing while there is nothing that could be saved. */
  onSave?: () => void;
}

export function PostFormHeader({editing, saving = false, onSave}: Props) {
  const {top} = useSafeAreaInsets();
  const idle = saving || !onSave;
  const label = editing ? 'Kaydet' : 'Paylaş';
  return (
    <View style={[styles.bar, {paddingTop: top + 8}]}>
      <View style={styles.side}>
        <CloseButton size={21} onPress={() => goBack()} />
      </View>
      <Text role="heading" numberOfLines={1} style={styles.title}>
        {editing ? 'Gönderiyi düzenle' : 'Yeni gönderi'}
      </Text>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={label}
        accessibilityState={{busy: saving, disabled: idle}}
        disabled={idle}
        style={[styles.side, styles.save, !onSave && styles.dim]}
        onPress={onSave}
      >
        {saving ? <ActivityIndicator color={color.onAccent} /> : <Text style={styles.label}>{label}</Text>}
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingBottom: 8,
    backgroundColor: color.card,
  },
  side: {width: 80},
  title: {flex: 1, fontFamily: Font.bold, fontSize: 17.5, textAlign: 'center', color: color.text},
  save: {height: 38, alignItems: 'center', justifyContent: 'center', borderRadius: 19, backgroundColor: color.accent},
  dim: {opacity: 0.4},
  label: {fontFamily: Font.bold, fontSize: 15, color: color.onAccent},
});
