import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic, type IconName} from './Ic';
import {lower} from './lower';
import {Pressable} from './Pressable';

interface Props {
  title: string;
  detail: string;
  chosen: boolean;
  /** Marks the chosen one, for example "AKTİF". */
  tag?: string;
  /** At the right end, for a choice that leads on. */
  icon?: IconName;
  onPress: () => void;
  /** A second button that takes the row away. */
  remove?: {icon: IconName; label: string; onPress: () => void};
}

/** One of a list of which one is chosen. */
export function ChoiceRow({title, detail, chosen, tag, icon, onPress, remove}: Props) {
  return (
    <View style={[styles.row, chosen && styles.chosen]}>
      <Pressable
        accessibilityRole="radio"
        accessibilityState={{checked: chosen, selected: chosen}}
        accessibilityLabel={`${title}, ${detail}${chosen && tag ? `, ${lower(tag)}` : ''}`}
        style={styles.choice}
        onPress={onPress}
      >
        <Text style={chosen ? styles.accent : styles.faint}>
          <Ic name={chosen ? 'radio-button-on' : 'radio-button-off'} size={22} />
        </Text>
        <View style={styles.names}>
          <Text style={styles.title}>{title}</Text>
          <Text style={styles.detail}>{detail}</Text>
        </View>
        {chosen && tag && <Text style={styles.tag}>{tag}</Text>}
        {icon && (
          <Text style={styles.faint}>
            <Ic name={icon} size={22} />
          </Text>
        )}
      </Pressable>
      {remove && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={remove.label}
          style={styles.remove}
          onPress={remove.onPress}
        >
          <Text style={styles.faint}>
            <Ic name={remove.icon} size={18} />
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    borderRadius: 17,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  chosen: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.1)'},
  choice: {flex: 1, minHeight: 62, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 10, paddingLeft: 14},
  names: {flex: 1, gap: 1},
  title: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13, color: color.faint},
  accent: {color: color.accent},
  faint: {color: color.faint},
  tag: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.6, color: color.accent},
  remove: {width: 46, alignItems: 'center', justifyContent: 'center'},
});
