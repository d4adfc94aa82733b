import {StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {useBoardControls} from '@/board/BoardControls';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {timeRange} from '@/kit/timeRange';
import {useNow} from '@/kit/useNow';
import {useSmallPhone} from '@/kit/useSmallPhone';
import {PulseDot} from './PulseDot';
import {TeamLine} from './TeamLine';
import {dateLabel, type Label, statusOf, subLineOf, teamNames} from './ticketTexts';

interface Props {
  card: BoardTicket;
  expanded: boolean;
}

/** The ticket at a glance: its state, when and where, who plays, and how it stands. Opens and closes the rest. */
export function TicketHeader({card, expanded}: Props) {
  const {toggle} = useBoardControls();
  const now = useNow();
  const small = useSmallPhone();
  const {date, time, format, teamA, teamB, open, venue} = card;
  const lines = small || open ? 2 : 1; // one would cut off the hour, or where an open listing is played
  const status = statusOf(card);
  const line = subLineOf(card, now);
  const over = card.stage === 'played' && (card.outcome ?? 'confirmed') === 'confirmed';
  const compact = over && !expanded;
  const place = open ? open.place : venue;
  const tags = [card.tournament && 'TURNUVA', card.challenge && 'MEYDAN OKUMA', card.friendly && 'DOSTLUK'].filter(
    Boolean,
  );
  return (
    <View style={[styles.header, compact && styles.compact]}>
      {/* Under the rest, so that the keys at the right are no buttons inside a button. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${teamNames(teamA)} ve ${teamNames(teamB)}, ${date} ${time}`}
        accessibilityState={{expanded}}
        style={({pressed}) => [styles.ground, pressed && styles.pressed]}
        onPress={() => toggle(card)}
      />
      <View style={styles.top}>
        <Text numberOfLines={lines} style={styles.when}>
          <Text style={styles.day}>{dateLabel(date, now)}</Text>
          {[open ? timeRange(time) : time, format, place].map(part => part && ` · ${part}`)}
        </Text>
        <RosterKeys card={card} />
        {compact && !card.draw ? (
          line && <Text style={[styles.change, {color: line.color}]}>{line.text.replace(' puan', '')}</Text>
        ) : (
          <StatusPill status={status} live={card.stage === 'playing'} />
        )}
      </View>
      {tags.length > 0 && <Text style={styles.tags}>{tags.join(' · ')}</Text>}
      {card.random && (
        <Text style={styles.random}>
          <Ic name="dice" size={12} />
          {' Kadro rastgele seçildi'}
        </Text>
      )}
      {open ? (
        <Text numberOfLines={1} style={[styles.owner, open.owner && styles.own]}>
          {open.owner ? 'Senin ilanın' : (teamA[0]?.person.name ?? 'İlan')}
        </Text>
      ) : (
        <>
          <TeamLine card={card} side="A" />
          <TeamLine card={card} side="B" />
        </>
      )}
      {!compact && (line || card.score) && <Text style={[styles.line, {color: line?.color}]}>{line?.text ?? ' '}</Text>}
      {!compact && (
        <Text style={styles.chevron}>
          <Ic name={expanded ? 'chevron-up' : 'chevron-down'} size={16} />
        </Text>
      )}
    </View>
  );
}

function StatusPill({status: {text, color: ink}, live}: {status: Label; live: boolean}) {
  const white = ink === '#FFFFFF';
  const look = {backgroundColor: `${white ? '#9A9DA1' : ink}29`, color: white ? 'rgba(255,255,255,0.75)' : ink};
  if (!live) return <Text style={[styles.pill, look]}>{text}</Text>;
  return (
    <View style={[styles.live, {backgroundColor: look.backgroundColor}]}>
      <PulseDot size={5} />
      <Text style={[styles.pill, styles.livePill, {color: ink}]}>{text}</Text>
    </View>
  );
}

/** The ways to change who plays, for the listing's manager and for operators. */
function RosterKeys({card}: {card: BoardTicket}) {
  const me = useMemberId();
  const {isAdmin} = useBlocks();
  const {openSheet} = useBoardControls();
  const {stage, tournament, challenge, managerId, postId} = card;
  if (tournament || isDemo(postId) || (stage !== 'open' && stage !== 'upcoming')) return null;
  return (
    <>
      {me !== null && me === managerId && !challenge && (
        <Key
          icon="key"
          color={color.accent}
          label="Kort sahibi: oyuncuları değiştir"
          onPress={() => openSheet('manager', card)}
        />
      )}
      {isAdmin && (
        <Key
          icon="shield-checkmark"
          color="#FFA62B"
          label="Yönetici: kadroyu düzenle"
          onPress={() => openSheet('operator', card)}
        />
      )}
    </>
  );
}

interface KeyProps {
  icon: IconName;
  color: string;
  label: string;
  onPress: () => void;
}

const Key = ({icon, color: ink, label, onPress}: KeyProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    hitSlop={9}
    style={({pressed}) => [styles.key, pressed && styles.pressedKey]}
    onPress={onPress}
  >
    <Text style={{color: ink}}>
      <Ic name={icon} size={14} />
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  ground: {...StyleSheet.absoluteFill, borderRadius: 17},
  pressed: {backgroundColor: 'rgba(255,255,255,0.04)'},
  header: {gap: 5, paddingHorizontal: 14, paddingTop: 12, paddingBottom: 12},
  compact: {gap: 1, paddingTop: 10, paddingBottom: 10},
  top: {minHeight: 26, flexDirection: 'row', alignItems: 'center', gap: 8, pointerEvents: 'box-none'},
  when: {flex: 1, fontFamily: Font.medium, fontSize: 12.5, lineHeight: 17, color: color.faint, pointerEvents: 'none'},
  day: {fontFamily: Font.bold, color: color.soft},
  change: {fontFamily: Font.black, fontSize: 15, fontVariant: ['tabular-nums'], pointerEvents: 'none'},
  pill: {
    paddingHorizontal: 8,
    borderRadius: 11,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 10.5,
    lineHeight: 22,
    letterSpacing: 0.5,
    pointerEvents: 'none',
  },
  live: {flexDirection: 'row', alignItems: 'center', paddingLeft: 9, borderRadius: 11, pointerEvents: 'none'},
  livePill: {paddingLeft: 6},
  key: {
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.fill,
  },
  pressedKey: {transform: [{scale: 0.92}]},
  tags: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.8, color: color.accent, pointerEvents: 'none'},
  random: {fontFamily: Font.semibold, fontSize: 12, color: '#FF9F43', pointerEvents: 'none'},
  owner: {fontFamily: Font.bold, fontSize: 17, lineHeight: 22, color: color.text, pointerEvents: 'none'},
  own: {color: color.accent},
  line: {paddingRight: 24, fontFamily: Font.bold, fontSize: 12.5, lineHeight: 16, pointerEvents: 'none'},
  chevron: {position: 'absolute', right: 14, bottom: 11, color: 'rgba(255,255,255,0.35)', pointerEvents: 'none'},
});
