import {StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {heatColor, type PollVoter} from './pollRules';
import {pollStyles} from './pollStyles';

interface Props {
  slot: string;
  voters: PollVoter[];
  /** The most votes that a slot of the poll has. */
  max: number;
  memberId: string;
  onToggle: () => void;
  onShowVoters: () => void;
  onOpenMatch: () => void;
}

/** One hour of a poll: the member's vote, everybody else's, and the way to a match at this hour. */
export function PollSlot({slot, voters, max, memberId, onToggle, onShowVoters, onOpenMatch}: Props) {
  const count = voters.length;
  const chosen = voters.some(({id}) => id === memberId);
  const hot = count > 0 && count === max;
  const heat = heatColor(count);
  const facesFill = useWindowDimensions().width < 360 && count > 4; // nothing but a letter of a name would fit behind them
  return (
    <View
      style={[
        pollStyles.row,
        count > 0 && {borderColor: heatColor(count, 0.75), backgroundColor: heatColor(count, 0.06)},
      ]}
    >
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel={`${slot} saatine oy ver`}
        accessibilityState={{checked: chosen}}
        hitSlop={10}
        style={[pollStyles.box, chosen && styles.chosen]}
        onPress={onToggle}
      >
        {chosen && (
          <Text style={pollStyles.mark}>
            <Ic name="checkmark" size={18} />
          </Text>
        )}
      </Pressable>
      <View style={styles.middle}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={`${slot}, ${count} oy`}
          style={styles.line}
          onPress={onToggle}
        >
          <Text style={[styles.time, count > 0 && {color: heat}]}>{slot}</Text>
          {hot && (
            <View style={[styles.badge, {backgroundColor: heat}]}>
              <Text style={styles.badgeText}>EN ÇOK OY</Text>
            </View>
          )}
          <Text style={styles.count}>{`${count} oy`}</Text>
        </Pressable>
        <View style={styles.track}>
          <View style={[styles.fill, {width: `${max ? (count / max) * 100 : 0}%`, backgroundColor: heat}]} />
        </View>
        {count > 0 && (
          <Pressable
            accessibilityRole="button"
            accessibilityLabel={`${slot} saatine oy veren ${count} oyuncuyu göster`}
            hitSlop={6}
            style={styles.faces}
            onPress={onShowVoters}
          >
            {voters.slice(0, 6).map(({id, name, avatar}, place) => (
              <MemberPhoto key={id} name={name} url={avatar} size={24} style={place > 0 && styles.covering} />
            ))}
            {!facesFill && (
              <Text numberOfLines={1} style={styles.names}>
                {voters
                  .slice(0, 3)
                  .map(({id, name}) => (id === memberId ? 'Sen' : name.split(' ')[0]))
                  .join(', ')}
              </Text>
            )}
            {!facesFill && count > 3 && <Text style={styles.others}>{` +${count - 3}`}</Text>}
            <Text style={styles.more}>
              <Ic name="chevron-forward" size={14} />
            </Text>
          </Pressable>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`${slot} saatine ilan aç`}
        style={({pressed}) => [
          styles.open,
          hot && {borderColor: heat, backgroundColor: heat},
          pressed && styles.pressed,
        ]}
        onPress={onOpenMatch}
      >
        <Text style={[styles.openText, hot && styles.dark]}>{'Bu saate\nilan aç'}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  chosen: {borderColor: color.accent, backgroundColor: color.accent},
  middle: {flex: 1, minWidth: 0, gap: 7},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 4},
  time: {fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 26, color: color.text},
  badge: {flexShrink: 0, paddingVertical: 2, paddingHorizontal: 5, borderRadius: 999},
  badgeText: {fontFamily: Font.black, fontSize: 8.5, lineHeight: 11, letterSpacing: 0.2, color: color.onAccent},
  count: {flexShrink: 0, marginLeft: 'auto', fontFamily: Font.semibold, fontSize: 13, color: color.soft},
  track: {height: 6, overflow: 'hidden', borderRadius: 3, backgroundColor: 'rgba(255,255,255,0.1)'},
  fill: {height: 6, borderRadius: 3},
  faces: {flexDirection: 'row', alignItems: 'center'},
  covering: {marginLeft: -5},
  names: {flexShrink: 1, fontFamily: Font.medium, fontSize: 12.5, marginLeft: 7, color: color.soft},
  others: {flexShrink: 0, fontFamily: Font.medium, fontSize: 12.5, color: color.soft},
  more: {marginLeft: 3, color: color.faint},
  open: {
    minWidth: 64,
    minHeight: 50,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.25)',
  },
  pressed: {transform: [{scale: 0.96}]},
  openText: {fontFamily: Font.extrabold, fontSize: 12, lineHeight: 16, textAlign: 'center', color: color.text},
  dark: {color: color.onAccent},
});
