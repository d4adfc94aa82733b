import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Font} from './Font';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  title: string;
  detail?: string;
  selected: boolean;
  onPress: () => void;
  /** Several options may be selected. */
  multi?: boolean;
}

/** One of the answers that need a line of explanation. */
export function BigOption({title, detail, selected, onPress, multi = false}: Props) {
  return (
    <Pressable
      accessibilityRole={multi ? 'checkbox' : 'radio'}
      accessibilityState={multi ? {checked: selected} : {selected, checked: selected}}
      onPress={onPress}
      style={({pressed}) => [styles.option, selected && styles.on, pressed && styles.pressed]}
    >
      <View style={styles.copy}>
        <Text style={[styles.title, selected && styles.accent]}>{title}</Text>
        {detail && <Text style={styles.detail}>{detail}</Text>}
      </View>
      {multi && (
        <Text style={selected ? styles.accent : styles.faint}>
          <Ic name={selected ? 'checkmark-circle' : 'ellipse-outline'} size={24} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  option: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  on: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.12)'},
  pressed: {transform: [{scale: 0.98}]},
  copy: {flex: 1, gap: 3},
  title: {fontFamily: Font.bold, fontSize: 17, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.faint},
  accent: {color: color.accent},
  faint: {color: color.faint},
});
