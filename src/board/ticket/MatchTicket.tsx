import {replaceEqualDeep} from '@tanstack/react-query';
import {memo} from 'react';
import {StyleSheet, View} from 'react-native';
import type {BoardTicket} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {ListingActions} from './ListingActions';
import {LiveFrame} from './PulseDot';
import {TicketActions} from './TicketActions';
import {TicketDetails} from './TicketDetails';
import {TicketHeader} from './TicketHeader';

interface Props {
  card: BoardTicket;
  expanded: boolean;
}

/** One match of the board. It opens in place; what the viewer can do with it stands below in any case. */
export const MatchTicket = memo(function MatchTicket({card, expanded}: Props) {
  const {stage, outcome, mine, noShowMe, canScore} = card;
  const faded = !expanded && !noShowMe && !canScore && (outcome === 'not_played' || outcome === 'expired');
  return (
    <View
      needsOffscreenAlphaCompositing={faded} // or its parts shine through each other on a phone
      style={[styles.card, styles[stage], mine && styles.mine, faded && styles.faded]}
    >
      <TicketHeader card={card} expanded={expanded} />
      {expanded && <TicketDetails card={card} />}
      <ListingActions card={card} />
      <TicketActions card={card} />
      {stage === 'playing' && <LiveFrame />}
    </View>
  );
}, isSame);

/** The board works out its tickets anew with every change and every minute; most of them come out as they were. */
function isSame(before: Props, after: Props): boolean {
  return replaceEqualDeep(before, after) === before;
}

const styles = StyleSheet.create({
  card: {borderWidth: 1, borderRadius: 18, backgroundColor: color.card},
  playing: {borderColor: 'rgba(255,59,92,0.8)'},
  upcoming: {borderColor: 'rgba(74,222,128,0.6)'},
  open: {borderColor: 'rgba(221,244,0,0.55)'},
  played: {borderColor: color.line},
  faded: {opacity: 0.55},
  mine: {borderLeftWidth: 3, borderLeftColor: color.accent},
});
