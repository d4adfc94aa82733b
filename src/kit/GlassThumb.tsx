import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';

/** A dark knob with a faint sheen, which takes no touches. */
export function GlassThumb({style}: {style?: StyleProp<ViewStyle>}) {
  const radius = StyleSheet.flatten(style)?.borderRadius ?? 22;
  return (
    <View style={[styles.thumb, style]}>
      <View style={[styles.sheen, {borderTopLeftRadius: radius, borderTopRightRadius: radius}]} />
    </View>
  );
}

const styles = StyleSheet.create({
  thumb: {
    overflow: 'hidden',
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.28)',
    backgroundColor: 'rgba(38,42,48,0.92)',
    boxShadow: '0px 4px 8px rgba(22,24,29,0.3)',
    pointerEvents: 'none',
  },
  sheen: {position: 'absolute', top: 0, left: 0, right: 0, height: '50%', backgroundColor: 'rgba(255,255,255,0.16)'},
});
