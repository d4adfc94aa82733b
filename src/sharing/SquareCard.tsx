import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import type {Side} from '@/matches/matchRecords';
import {CardFaces} from './CardFaces';
import {CardHeader} from './CardHeader';
import {CardIcon, CardText} from './CardText';
import {changeText, hasLost, hasWon} from './cardRules';
import {cardStyles, changeColor} from './cardStyles';
import {SquareGround} from './SquareGround';
import {parseSets, type ShareCardData, shortName} from './shareCardData';

/** The match as a square picture of 360 by 360. */
export function SquareCard({data}: {data: ShareCardData}) {
  return (
    <View style={[cardStyles.card, styles.card]}>
      <SquareGround />
      <View style={styles.content}>
        <CardHeader label={data.label} />
        <View style={styles.match}>
          <Team data={data} side="A" />
          <Score data={data} />
          <Team data={data} side="B" />
        </View>
        <View>
          <View style={styles.facts}>
            <View style={styles.fact}>
              <CardText numberOfLines={1} style={styles.factText}>
                <CardIcon name="calendar-outline" size={11} />
                {`  ${data.date}`}
              </CardText>
            </View>
            <View style={[styles.fact, styles.venue]}>
              <CardText numberOfLines={1} style={styles.factText}>
                <CardIcon name="location-outline" size={11} />
                {`  ${data.venue}`}
              </CardText>
            </View>
          </View>
          <CardText numberOfLines={1} style={styles.invitation}>
            {'Rakibini bul, maç yap, yüksel · '}
            <CardText style={styles.lime}>PELTO Tenis</CardText>
          </CardText>
        </View>
      </View>
    </View>
  );
}

function Team({data, side}: {data: ShareCardData; side: Side}) {
  const players = side === 'A' ? data.teamA : data.teamB;
  const won = hasWon(data, side);
  const single = players.length < 2;
  const changes = players.filter(({change}) => typeof change === 'number');
  return (
    <View style={styles.team}>
      <CardFaces
        players={players}
        size={single ? 100 : 70}
        overlap={18}
        beneath
        style={won ? styles.winnerFace : styles.face}
      />
      <CardText numberOfLines={2} style={[styles.name, hasLost(data, side) && styles.dimmed]}>
        {players.map(({name}) => (single ? name : shortName(name ?? ''))).join('\n')}
      </CardText>
      {changes.length > 0 && (
        <View style={styles.changes}>
          {changes.map((player, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a card's players never change places
            <View key={index} style={[styles.change, !player.unranked && changeTint(player.change ?? 0)]}>
              <CardText style={[styles.changeText, {color: player.unranked ? FAINT : changeColor(player.change ?? 0)}]}>
                {changeText(player)}
              </CardText>
            </View>
          ))}
        </View>
      )}
      {won && (
        <View style={styles.won}>
          <CardText style={styles.wonText}>
            <CardIcon name="trophy" size={11} />
            {'  KAZANDI'}
          </CardText>
        </View>
      )}
    </View>
  );
}

function Score({data}: {data: ShareCardData}) {
  const sets = parseSets(data.score);
  return (
    <View style={styles.middle}>
      {sets.length > 0 ? (
        <View style={styles.board}>
          {sets.map(([a, b], index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: sets are told apart by their place alone
            <CardText key={index} style={styles.set}>
              <CardText style={a > b && styles.white}>{a}</CardText>
              {' : '}
              <CardText style={b > a && styles.white}>{b}</CardText>
            </CardText>
          ))}
        </View>
      ) : (
        <CardText style={styles.versus}>VS</CardText>
      )}
      {data.winner === 'D' && (
        <View style={styles.draw}>
          <CardText style={styles.drawText}>BERABERE</CardText>
        </View>
      )}
    </View>
  );
}

const FAINT = 'rgba(255,255,255,0.7)';

const changeTint = (change: number) => (change > 0 ? styles.gain : change < 0 ? styles.loss : null);

const styles = StyleSheet.create({
  card: {height: 360},
  content: {flex: 1, justifyContent: 'space-between', paddingHorizontal: 20, paddingTop: 22, paddingBottom: 16},
  match: {flexDirection: 'row', alignItems: 'center'},
  team: {flex: 1, minWidth: 0, alignItems: 'center', gap: 7},
  face: {borderWidth: 2, borderColor: 'rgba(255,255,255,0.35)'},
  winnerFace: {borderWidth: 3, borderColor: color.accent, boxShadow: '0px 0px 16px rgba(221,244,0,0.4)'},
  name: {fontFamily: Font.extrabold, fontSize: 13.5, lineHeight: 17, textAlign: 'center', color: color.text},
  dimmed: {color: 'rgba(255,255,255,0.6)'},
  changes: {flexDirection: 'row', justifyContent: 'center', gap: 4},
  change: {
    paddingVertical: 2,
    paddingHorizontal: 7,
    borderRadius: 999,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.22)',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  gain: {borderColor: 'rgba(221,244,0,0.5)', backgroundColor: 'rgba(221,244,0,0.14)'},
  loss: {borderColor: 'rgba(255,90,110,0.5)', backgroundColor: 'rgba(255,90,110,0.14)'},
  changeText: {fontFamily: Font.black, fontSize: 11.5, lineHeight: 15},
  won: {paddingVertical: 3, paddingHorizontal: 10, borderRadius: 999, backgroundColor: color.accent},
  wonText: {fontFamily: Font.black, fontSize: 10.5, lineHeight: 14, letterSpacing: 0.6, color: color.onAccent},
  middle: {minWidth: 74, alignItems: 'center', gap: 8},
  board: {
    alignItems: 'center',
    gap: 2,
    paddingVertical: 8,
    paddingHorizontal: 10,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  set: {fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 25, color: 'rgba(255,255,255,0.42)'},
  white: {color: color.text},
  versus: {fontFamily: Font.displayBlack, fontSize: 32, lineHeight: 36, color: color.accent},
  draw: {paddingVertical: 3, paddingHorizontal: 8, borderRadius: 999, borderWidth: 1, borderColor: color.accent},
  drawText: {fontFamily: Font.black, fontSize: 9.5, lineHeight: 12, letterSpacing: 0.6, color: color.accent},
  facts: {flexDirection: 'row', gap: 6, marginRight: 44},
  fact: {
    maxWidth: 210,
    paddingVertical: 4,
    paddingHorizontal: 8,
    borderRadius: 999,
    backgroundColor: 'rgba(255,255,255,0.1)',
  },
  venue: {flexShrink: 1},
  factText: {fontFamily: Font.semibold, fontSize: 10.5, lineHeight: 14, color: color.text},
  invitation: {fontFamily: Font.semibold, fontSize: 11, lineHeight: 15, marginTop: 8, color: color.soft},
  lime: {fontFamily: Font.black, color: color.accent},
});
