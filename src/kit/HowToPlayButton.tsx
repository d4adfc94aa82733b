import {useState} from 'react';
import {type StyleProp, StyleSheet, Text, type ViewStyle} from 'react-native';
import {HOW_TO, type HowToMode} from '@/data/howTo';
import {Font} from './Font';
import {HowToPlaySheet} from './HowToPlaySheet';
import {Ic} from './Ic';
import {Pressable} from './Pressable';

interface Props {
  mode: HowToMode;
  style?: StyleProp<ViewStyle>;
  /** A lighter fill, for a mode's own page. */
  light?: boolean;
  /** A small link, for the launcher's tiles. */
  compact?: boolean;
}

/** Opens the guide of a match mode. */
export function HowToPlayButton({mode, style, light = false, compact = false}: Props) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${HOW_TO[mode].title}: nasıl oynanır`}
        hitSlop={compact ? 10 : 6}
        style={[compact ? styles.link : styles.pill, light && !compact && styles.light, style]}
        onPress={() => setOpen(true)}
      >
        {compact ? (
          <Text style={styles.linkText}>NASIL OYNANIR?</Text>
        ) : (
          <Text style={styles.pillText}>
            <Ic name="help-circle" size={14} />
            {'  Nasıl oynanır?'}
          </Text>
        )}
      </Pressable>
      <HowToPlaySheet mode={open ? mode : null} onClose={() => setOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  link: {paddingVertical: 2},
  linkText: {
    fontFamily: Font.extrabold,
    fontSize: 9.5,
    letterSpacing: 1,
    textDecorationLine: 'underline',
    color: 'rgba(255,255,255,0.8)',
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowOffset: {width: 0, height: 1},
    textShadowRadius: 4,
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: 11,
    paddingVertical: 6,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.35)',
    backgroundColor: 'rgba(10,13,17,0.55)',
  },
  light: {backgroundColor: 'rgba(255,255,255,0.14)'},
  pillText: {fontFamily: Font.semibold, fontSize: 12, color: '#FFFFFF'},
});
