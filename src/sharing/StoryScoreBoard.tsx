/*
 * Shows the match as two rows over one another, both drawn by Team from the same data and told
 * apart by the side alone. Each row holds faces, names, one column of games for each set and a
 * place for the trophy. Sizes are chosen from the whole match and not from the row's own team, so
 * that the columns of both rows line up.
 */
import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import type {Side} from '@/matches/matchRecords';
import {CardFaces} from './CardFaces';
import {CardIcon, CardText} from './CardText';
import {hasLost, hasWon, plusSigned} from './cardRules';
import {changeColor} from './cardStyles';
import {parseSets, type ShareCardData, type ShareCardPlayer, shortName} from './shareCardData';

/** Both teams with their games, set by set. */
export function StoryScoreBoard({data}: {data: ShareCardData}) {
  return (
    <View style={styles.board}>
      <Team data={data} side="A" />
      <View style={styles.divider} />
      <Team data={data} side="B" />
    </View>
  );
}

function Team({data, side}: {data: ShareCardData; side: Side}) {
  const players = side === 'A' ? data.teamA : data.teamB;
  // The larger team decides for both rows, so two players against one still give small faces and
  // short names on either side.
  const isPairMatch = Math.max(data.teamA.length, data.teamB.length) > 1;
  const won = hasWon(data, side);
  const sets = parseSets(data.score);
  // More than two sets, or a single count above 9, makes every column narrow: 6-4 3-6 7-5 does by
  // its three sets, 10-8 by its 10, while 7-5 6-3 stays wide.
  const narrow = sets.length > 2 || sets.flat().some(games => games > 9);
  // The trophy's text is drawn for both teams and only its icon depends on winning; its fixed
  // width of 18 keeps the games of the two rows under each other.
  return (
    <View style={styles.team}>
      <CardFaces
        players={players}
        size={isPairMatch ? 38 : 46}
        overlap={12}
        style={won ? styles.winnerFace : styles.face}
      />
      <View style={styles.names}>
        {players.map((player, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a card's players never change places
          <View key={index}>
            <CardText
              numberOfLines={1}
              style={[styles.name, isPairMatch && styles.pairName, hasLost(data, side) && styles.dimmed]}
            >
              {isPairMatch ? shortName(player.name ?? '') : player.name}
            </CardText>
            {!isPairMatch && <Change player={player} />}
          </View>
        ))}
      </View>
      {sets.map(([a, b], index) => {
        // Scores name team A first, so side B swaps them. For a set of 6-4, row A shows 6 in full
        // and row B a faded 4; equal games fade in both rows.
        const [own, other] = side === 'A' ? [a, b] : [b, a];
        return (
          <CardText
            // biome-ignore lint/suspicious/noArrayIndexKey: sets are told apart by their place alone
            key={index}
            style={[styles.games, narrow && styles.narrowGames, own <= other && styles.fewerGames]}
          >
            {own}
          </CardText>
        );
      })}
      <CardText style={styles.trophy}>{won && <CardIcon name="trophy" size={15} />}</CardText>
    </View>
  );
}

/**
 * Stands under the name in singles only. Without a number it shows nothing, even for an unranked
 * player.
 */
function Change({player: {change, unranked}}: {player: ShareCardPlayer}) {
  if (typeof change !== 'number') return null;
  // An unranked player is coloured as a change of 0, which is the plain text colour; otherwise a
  // gain takes the accent and a loss the red.
  return (
    <CardText numberOfLines={1} style={[styles.change, {color: changeColor(unranked ? 0 : change)}]}>
      {unranked ? 'Puansız' : `${plusSigned(change)} puan`}
    </CardText>
  );
}

const styles = StyleSheet.create({
  board: {
    marginTop: 12,
    paddingHorizontal: 12,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.14)',
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  divider: {height: 1, backgroundColor: 'rgba(255,255,255,0.12)'},
  team: {flexDirection: 'row', alignItems: 'center', paddingVertical: 9},
  face: {borderWidth: 2, borderColor: 'rgba(255,255,255,0.3)'},
  winnerFace: {borderWidth: 2, borderColor: color.accent},
  names: {flex: 1, minWidth: 0, marginHorizontal: 10},
  name: {fontFamily: Font.extrabold, fontSize: 15, lineHeight: 19, color: color.text},
  pairName: {fontSize: 13, lineHeight: 18},
  dimmed: {color: 'rgba(255,255,255,0.6)'},
  change: {fontFamily: Font.bold, fontSize: 11.5, lineHeight: 15},
  games: {
    minWidth: 30,
    fontFamily: Font.displayBlack,
    fontSize: 32,
    lineHeight: 38,
    textAlign: 'center',
    color: color.text,
  },
  narrowGames: {minWidth: 26, fontSize: 25, lineHeight: 30},
  fewerGames: {color: 'rgba(255,255,255,0.38)'},
  trophy: {width: 18, textAlign: 'right', color: color.accent},
});
