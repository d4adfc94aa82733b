import type {PropsWithChildren, ReactNode} from 'react';
import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import Svg, {Defs, RadialGradient, Rect, Stop} from 'react-native-svg';
import {CloseButton} from './CloseButton';
import {ENERGY} from './ENERGY';
import {dotRoom, Font} from './Font';
import {GradientFill} from './GradientFill';

interface Props {
  title: string;
  /** Behind the title, for example how many the list below holds. */
  count?: string;
  subtitle?: string;
  /** Stands in a lime disc before the title. */
  icon?: ReactNode;
  /** Gives the sheet a close button. */
  onClose?: () => void;
  /** The safe area below the sheet. */
  bottomInset?: number;
  style?: StyleProp<ViewStyle>;
}

/** The body of a dark sheet at the foot of the screen. */
export function GlassSheet(props: PropsWithChildren<Props>) {
  const {title, count, subtitle, icon, onClose, bottomInset = 0, style, children} = props;
  return (
    <View style={[styles.sheet, {paddingBottom: bottomInset + 16}, style]}>
      <View style={styles.ground} />
      <View style={styles.glow}>
        <Svg width="100%" height="100%">
          <Defs>
            <RadialGradient id="sheet-glow" cx="0.5" cy="0" r="0.75">
              <Stop offset={0} stopColor={ENERGY.neon} stopOpacity={0.22} />
              <Stop offset={1} stopColor={ENERGY.neon} stopOpacity={0} />
            </RadialGradient>
          </Defs>
          <Rect width="100%" height="100%" fill="url(#sheet-glow)" />
        </Svg>
      </View>
      <View style={styles.handle} />
      <View style={styles.head}>
        {icon && (
          <View style={styles.disc}>
            <GradientFill id="sheet-icon" from={ENERGY.neon} to={ENERGY.teal} radius={20} />
            {icon}
          </View>
        )}
        <View style={styles.copy}>
          <Text numberOfLines={2} role="heading" style={styles.title}>
            {title}
            {count && <Text style={styles.count}>{`  ${count}`}</Text>}
          </Text>
          {subtitle && <Text style={styles.subtitle}>{subtitle}</Text>}
        </View>
        {onClose && <CloseButton onPress={onClose} />}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    maxHeight: '78%',
    flexShrink: 1,
    gap: 10,
    paddingTop: 10,
    paddingHorizontal: 16,
    overflow: 'hidden',
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
  },
  ground: {
    ...StyleSheet.absoluteFill,
    zIndex: -1, // a browser would draw text fields beneath
    borderTopLeftRadius: 30,
    borderTopRightRadius: 30,
    backgroundColor: '#0D1014',
  },
  glow: {position: 'absolute', zIndex: -1, top: 0, left: 0, right: 0, height: 160, pointerEvents: 'none'},
  handle: {alignSelf: 'center', width: 44, height: 5, borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.3)'},
  head: {flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 2},
  disc: {width: 40, height: 40, borderRadius: 20, overflow: 'hidden', alignItems: 'center', justifyContent: 'center'},
  copy: {flex: 1, minWidth: 0},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 21, color: '#FFFFFF'},
  count: {fontFamily: Font.bold, fontSize: 16, color: 'rgba(255,255,255,0.6)'},
  subtitle: {fontFamily: Font.regular, fontSize: 12.5, color: 'rgba(255,255,255,0.6)', marginTop: 1},
});
