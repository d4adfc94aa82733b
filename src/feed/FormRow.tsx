import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  icon: IconName;
  label: string;
  /** At the right end. */
  note?: string;
  /** Gives the row a chevron that points to what it opens below itself. */
  expanded?: boolean;
  onPress: () => void;
}

/** What can be added to a post. */
export function FormRow({icon, label, note, expanded, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityState={{expanded}}
      style={({pressed}) => [styles.row, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={styles.icon}>
        <Ic name={icon} size={20} />
      </Text>
      <Text style={styles.label}>{label}</Text>
      {note && <Text style={styles.note}>{note}</Text>}
      {expanded !== undefined && (
        <Text style={styles.note}>
          <Ic name={expanded ? 'chevron-up' : 'chevron-down'} size={17} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    borderRadius: 18,
    backgroundColor: color.card,
  },
  pressed: {opacity: 0.7},
  icon: {color: color.accent},
  label: {flex: 1, fontFamily: Font.semibold, fontSize: 15.5, color: color.text},
  note: {fontFamily: Font.medium, fontSize: 14, color: color.faint},
});
