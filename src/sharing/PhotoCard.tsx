import {useId} from 'react';
import {StyleSheet, View} from 'react-native';
import Svg, {Defs, LinearGradient, Rect, Stop} from 'react-native-svg';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Wordmark} from '@/kit/Wordmark';
import type {Side} from '@/matches/matchRecords';
import {CardFaces} from './CardFaces';
import {CardPicture} from './CardPicture';
import {CardText} from './CardText';
import {hasWon, playedText, teamStatus} from './cardRules';
import {cardStyles} from './cardStyles';
import type {CardBackground} from './courtBackgrounds';
import {parseSets, type ShareCardData, shortName} from './shareCardData';

/** The match in front of a court or the member's own photo, 360 by 450. */
export function PhotoCard({data, background}: {data: ShareCardData; background: CardBackground}) {
  const sets = parseSets(data.score);
  return (
    <View style={[cardStyles.card, styles.card]}>
      <CardPicture source={background.source} style={styles.photo} />
      <Shade />
      <View style={styles.brand}>
        <Wordmark size={20} />
      </View>
      <View style={styles.bar}>
        <View style={styles.match}>
          <Team data={data} side="A" />
          <View>
            {sets.length > 0 ? (
              sets.map(([a, b], index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: sets are told apart by their place alone
                <CardText key={index} style={styles.set}>
                  {a}
                  <CardText style={styles.dash}>{' - '}</CardText>
                  {b}
                </CardText>
              ))
            ) : (
              <CardText style={styles.set}>VS</CardText>
            )}
          </View>
          <Team data={data} side="B" />
        </View>
        <View style={styles.facts}>
          <CardText numberOfLines={1} style={styles.fact}>
            {playedText(data)}
          </CardText>
          <CardText numberOfLines={1} style={[styles.fact, styles.venue]}>
            {data.venue}
          </CardText>
        </View>
      </View>
    </View>
  );
}

function Team({data, side}: {data: ShareCardData; side: Side}) {
  const players = side === 'A' ? data.teamA : data.teamB;
  const won = hasWon(data, side);
  const status = teamStatus(data, side);
  const firstNames = players.map(({name}) => (name ?? '').trim().split(/\s+/)[0]).join(' & ');
  const aligned = side === 'B' && styles.right;
  return (
    <View style={[styles.team, side === 'B' && styles.teamB]}>
      <CardFaces
        players={players.slice(0, 2)}
        size={34}
        overlap={9}
        fromRight={side === 'B'}
        initialsSize={11}
        style={won ? styles.winnerFace : styles.face}
      />
      <CardText numberOfLines={1} style={[styles.name, aligned]}>
        {players.length > 1 ? firstNames : shortName(players[0]?.name ?? '')}
      </CardText>
      {status !== '' && (
        <CardText numberOfLines={1} style={[styles.status, won && styles.won, aligned]}>
          {status}
        </CardText>
      )}
    </View>
  );
}

/** Keeps the texts readable on any photo. */
function Shade() {
  const id = useId();
  return (
    <Svg width={360} height={450} style={StyleSheet.absoluteFill}>
      <Defs>
        <LinearGradient id={id} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={DARK} stopOpacity={0.35} />
          <Stop offset={0.14} stopColor={DARK} stopOpacity={0} />
          <Stop offset={0.52} stopColor={DARK} stopOpacity={0} />
          <Stop offset={1} stopColor={DARK} stopOpacity={0.92} />
        </LinearGradient>
      </Defs>
      <Rect width={360} height={450} fill={`url(#${id})`} />
    </Svg>
  );
}

const DARK = '#0C1014';

const styles = StyleSheet.create({
  card: {height: 450, backgroundColor: DARK},
  photo: {...StyleSheet.absoluteFill, width: 360, height: 450},
  brand: {position: 'absolute', top: 14, right: 16},
  bar: {position: 'absolute', left: 16, right: 16, bottom: 16},
  match: {flexDirection: 'row', alignItems: 'center', gap: 10},
  team: {flex: 1, minWidth: 0, alignItems: 'flex-start'},
  teamB: {alignItems: 'flex-end'},
  right: {textAlign: 'right'},
  face: {borderWidth: 2, borderColor: 'rgba(255,255,255,0.4)'},
  winnerFace: {borderWidth: 2, borderColor: color.accent},
  name: {fontFamily: Font.extrabold, fontSize: 15, lineHeight: 19, marginTop: 6, color: color.text},
  status: {fontFamily: Font.bold, fontSize: 11.5, lineHeight: 15, color: 'rgba(255,255,255,0.65)'},
  won: {color: color.accent},
  set: {fontFamily: Font.displayBlack, fontSize: 18, lineHeight: 22, textAlign: 'center', color: color.text},
  dash: {color: 'rgba(255,255,255,0.5)'},
  facts: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    gap: 12,
    marginTop: 10,
    paddingTop: 9,
    borderTopWidth: 1,
    borderTopColor: 'rgba(255,255,255,0.18)',
  },
  fact: {
    flexShrink: 0,
    maxWidth: 240,
    fontFamily: Font.semibold,
    fontSize: 11,
    lineHeight: 14,
    color: 'rgba(255,255,255,0.82)',
  },
  venue: {flexShrink: 1, maxWidth: undefined, textAlign: 'right'},
});
