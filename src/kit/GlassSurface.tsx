import type {PropsWithChildren} from 'react';
import {type ColorValue, type StyleProp, StyleSheet, View, type ViewProps, type ViewStyle} from 'react-native';

interface Props {
  style?: StyleProp<ViewStyle>;
  /** Replaces the light fill. */
  tint?: ColorValue;
  pointerEvents?: ViewProps['pointerEvents'];
}

/** A pane of glass lit from above. Its corners are those of `style`. */
export function GlassSurface({style, tint, pointerEvents, children}: PropsWithChildren<Props>) {
  const radius = StyleSheet.flatten(style)?.borderRadius ?? 24;
  const tinted = tint !== undefined;
  return (
    <View style={[styles.surface, tinted && styles.tinted, tinted && {backgroundColor: tint}, {pointerEvents}, style]}>
      <View
        style={[styles.sheen, tinted && styles.faintSheen, {borderTopLeftRadius: radius, borderTopRightRadius: radius}]}
      />
      <View style={[styles.rim, tinted && styles.faintRim, {borderRadius: radius}]} />
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  surface: {
    overflow: 'hidden',
    borderWidth: 2 * StyleSheet.hairlineWidth,
    borderColor: 'rgba(255,255,255,0.9)',
    backgroundColor: 'rgba(247,250,254,0.92)',
    boxShadow: '0px 8px 18px rgba(18,20,24,0.16)',
  },
  // The light of the plain look would lie like a white bar over a dark tint and the text on it.
  tinted: {borderColor: 'rgba(255,255,255,0.2)'},
  faintSheen: {backgroundColor: 'rgba(255,255,255,0.04)'},
  faintRim: {borderColor: 'rgba(255,255,255,0.1)', borderBottomColor: 'rgba(255,255,255,0.04)'},
  sheen: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: '48%',
    backgroundColor: 'rgba(255,255,255,0.42)',
    pointerEvents: 'none',
  },
  rim: {
    ...StyleSheet.absoluteFill,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.55)',
    borderBottomColor: 'rgba(22,24,29,0.06)',
    pointerEvents: 'none',
  },
});
