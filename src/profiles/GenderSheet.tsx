import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {GENDERS} from '@/account/profile';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';

export const genderLabel = (code?: string | null): string =>
  (code && GENDERS.find(gender => gender.code === code)?.label) || 'Belirtilmedi';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** A choice is saved as soon as it is made. */
export function GenderSheet({visible, onClose}: Props) {
  const {profile, updateProfile} = useAuth();
  const [saving, setSaving] = useState<(typeof GENDERS)[number] | null>(null);

  async function choose(option: (typeof GENDERS)[number]) {
    setSaving(option);
    const {error} = await updateProfile({gender: option.code});
    setSaving(null);
    if (error) showAlert('Kaydedilemedi', error);
    else onClose();
  }
  return (
    <Dialog visible={visible} title="Cinsiyet" closeOutside onClose={onClose}>
      <Text style={styles.note}>
        İsteğe bağlı. Kadınlar / Erkekler sıralamasında, karma çiftlerde ve kategori turnuvalarında kullanılır.
      </Text>
      <View role="radiogroup" style={styles.options}>
        {GENDERS.map(option => {
          const selected = (profile?.gender ?? null) === option.code;
          return (
            <Pressable
              key={option.label}
              accessibilityRole="radio"
              accessibilityState={{checked: selected, busy: saving === option}}
              disabled={saving !== null}
              style={({pressed}) => [styles.option, selected && styles.selected, pressed && styles.pressed]}
              onPress={() => choose(option)}
            >
              <Text style={[styles.label, selected && styles.accent]}>{option.label}</Text>
              {saving === option && <ActivityIndicator size="small" color={color.accent} />}
              {selected && saving !== option && (
                <Text style={styles.accent}>
                  <Ic name="checkmark-circle" size={22} />
                </Text>
              )}
            </Pressable>
          );
        })}
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  options: {gap: 8, marginTop: 16},
  option: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    borderRadius: 17,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  selected: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.12)'},
  pressed: {transform: [{scale: 0.98}]},
  label: {fontFamily: Font.semibold, fontSize: 16, color: color.text},
  accent: {color: color.accent},
});
