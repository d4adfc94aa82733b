import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from './color';
import {Ic, type IconName} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  icon: IconName;
  size?: number;
  /** In a small ring. */
  ringed?: boolean;
  label: string;
  /** On the icon's corner. */
  badge?: ReactNode;
  onPress: () => void;
}

/** An icon at the right end of a tab's header. */
export function HeaderButton({icon, size = 23, ringed, label, badge, onPress}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={{top: 6, bottom: 6, left: 2, right: 2}}
      style={({pressed}) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={ringed && styles.ring}>
        <Text style={styles.icon}>
          <Ic name={icon} size={size} />
        </Text>
      </View>
      {badge}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {width: 38, flexShrink: 1, height: 38, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.6},
  ring: {
    width: 27,
    height: 27,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1.5,
    borderColor: color.accent,
  },
  icon: {color: color.text},
});
