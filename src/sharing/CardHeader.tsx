import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import Svg, {Path} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {CardText} from './CardText';

/** The app's name, slanted. Drawn as a shape: Android slants neither a font that the app brings along nor a view. */
export function Wordmark({size}: {size: number}) {
  return (
    <Svg width={size * 3} height={size * 0.684} viewBox="0 0 1500 342" aria-label="PELTO">
      <Path d={LETTERS} fill={color.accent} transform="translate(62 0) skewX(-10)" />
    </Svg>
  );
}

/** "PELTO" in the heaviest display font, 500 units high. */
const LETTERS =
  'M0 6L138 6Q171 6 197 18Q223 30 238 53Q253 76 253 110Q253 144 238 168Q223 193 197 206Q171 219 138 219' +
  'L97 219L97 336L0 336ZM97 144L111 144Q122 144 131 141Q140 137 145 131Q150 124 150 113Q150 102 145 95' +
  'Q140 88 131 85Q122 81 111 81L97 81ZM294 6L516 6L516 90L391 90L391 130L516 130L516 211L391 211L391 252' +
  'L516 252L516 336L294 336ZM573 6L670 6L670 252L783 252L783 336L573 336ZM888 90L816 90L816 6L1056 6' +
  'L1056 90L984 90L984 336L888 336ZM1191 171Q1191 193 1200 212Q1209 230 1225 241Q1241 252 1263 252' +
  'Q1285 252 1301 241Q1318 230 1327 212Q1336 193 1336 171Q1336 149 1327 130Q1318 112 1301 101' +
  'Q1285 90 1263 90Q1241 90 1225 101Q1209 112 1200 130Q1191 149 1191 171ZM1090 171Q1090 135 1103 104' +
  'Q1116 73 1140 49Q1163 26 1195 13Q1226 0 1263 0Q1301 0 1332 13Q1364 26 1387 49Q1411 73 1424 104' +
  'Q1436 135 1436 171Q1436 207 1424 238Q1411 269 1388 293Q1365 316 1333 329Q1302 342 1263 342' +
  'Q1224 342 1192 329Q1160 316 1137 293Q1114 269 1102 238Q1090 207 1090 171Z';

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
