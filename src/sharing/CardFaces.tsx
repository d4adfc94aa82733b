import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {Font} from '@/kit/Font';
import {initials} from '@/kit/initials';
import {upper} from '@/kit/upper';
import {CardPicture} from './CardPicture';
import {CardText} from './CardText';
import type {ShareCardPlayer} from './shareCardData';

interface Props {
  players: ShareCardPlayer[];
  size: number;
  /** How far each covers the one before it. */
  overlap: number;
  /** The later ones lie beneath the first instead. */
  beneath?: boolean;
  /** The first stands at the right end. */
  fromRight?: boolean;
  initialsSize?: number;
  /** The ring around each. */
  style: StyleProp<ViewStyle>;
}

/** A team's photos in a row, with initials in place of a missing one. */
export function CardFaces({players, size, overlap, beneath, fromRight, initialsSize = size * 0.32, style}: Props) {
  const covered = {[fromRight ? 'marginRight' : 'marginLeft']: -overlap};
  const round = {width: size, height: size, borderRadius: size / 2};
  return (
    <View style={fromRight ? styles.fromRight : styles.row}>
      {players.map(({name, avatar}, index) => (
        <View
          // biome-ignore lint/suspicious/noArrayIndexKey: a card's players never change places
          key={index}
          style={[styles.face, round, style, index > 0 && covered, {zIndex: beneath ? -index : index}]}
        >
          <CardText style={[styles.initials, {fontSize: initialsSize}]}>{upper(initials(name ?? ''))}</CardText>
          {avatar ? <CardPicture source={avatar} style={StyleSheet.absoluteFill} /> : null}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', zIndex: 0},
  fromRight: {flexDirection: 'row-reverse', zIndex: 0},
  face: {alignItems: 'center', justifyContent: 'center', overflow: 'hidden', backgroundColor: '#2A2F36'},
  initials: {fontFamily: Font.bold, color: '#FFFFFF'},
});
