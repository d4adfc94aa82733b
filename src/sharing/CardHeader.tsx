import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import Svg, {Text as SvgText} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {CardText} from './CardText';

/** The app's name, slanted. Drawn as a vector: Android slants neither a font that the app brings along nor a view. */
export function Wordmark({size}: {size: number}) {
  const width = Math.ceil(size * 3.05);
  return (
    <Svg width={width} height={size}>
      <SvgText
        x={width - size * 0.12}
        y={size * 0.85}
        textAnchor="end"
        transform={`translate(${size * 0.15} 0) skewX(-10)`}
        fontFamily={Font.displayBlack}
        fontSize={size}
        letterSpacing={size * 0.02}
        fill={color.accent}
      >
        PELTO
      </SvgText>
    </Svg>
  );
}

/** The top of the square and the story card: the app's name and what was played. */
export function CardHeader({label, chipStyle}: {label: string; chipStyle?: StyleProp<ViewStyle>}) {
  return (
    <View style={styles.row}>
      <Wordmark size={26} />
      <View style={[styles.chip, chipStyle]}>
        <CardText numberOfLines={1} style={styles.label}>
          {label}
        </CardText>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 14},
  chip: {
    flexShrink: 1,
    paddingVertical: 4,
    paddingHorizontal: 10,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: color.accent,
  },
  label: {fontFamily: Font.extrabold, fontSize: 10, lineHeight: 13, letterSpacing: 1.1, color: color.accent},
});
