import {router, useNavigation} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {useBoardControls} from '@/board/BoardControls';
import {askToDeleteListing, askToLeaveMatch} from '@/board/matchActions';
import {type BoardTicket, isDemo, playersOf} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useNow} from '@/kit/useNow';
import {DAY_MS} from '@/matches/leagueSeason';
import {countdown, LOSS, teamNames} from './ticketTexts';

/** What the viewer can do with a match that is settled: talk, enter the score, report, object, leave. */
export function TicketActions({card}: {card: BoardTicket}) {
  const me = useMemberId();
  const {isFocused} = useNavigation();
  const {openSheet} = useBoardControls();
  const {stage, outcome, postId, mine, tournament, friendly, canScore, canObject, noShowMe, walkover} = card;
  const ofListing = mine && !tournament && !isDemo(postId);
  const canChat = ofListing && (stage === 'upcoming' || stage === 'playing');
  const isAhead = ofListing && stage === 'upcoming';
  const plays = playersOf(card).some(({person}) => person.me);
  if (!canChat && !canScore && !canObject && !noShowMe && !walkover) return null;
  return (
    <View style={styles.actions}>
      {canChat && (
        <Pressable
          accessibilityRole="button"
          style={({pressed}) => [styles.chat, pressed && styles.pressed]}
          onPress={() => router.push(`/match-chat/${postId}`)}
        >
          <Text style={styles.chatText}>
            <Ic name="chatbubbles-outline" size={16} />
            {'  Maç sohbeti'}
          </Text>
          <Text numberOfLines={1} style={styles.hint}>
            {stage === 'playing' ? 'Maçtan 1 saat sonra kapanır' : 'Kort, saat, top kimde?'}
          </Text>
        </Pressable>
      )}
      {canScore && outcome === 'not_played' && (
        <LinkButton icon="create-outline" text="Maç oynandı mı? Skorunu gir" onPress={() => openSheet('score', card)} />
      )}
      {canScore && outcome !== 'not_played' && (
        <View style={styles.score}>
          <Pressable
            accessibilityRole="button"
            style={({pressed}) => [styles.enter, pressed && styles.pressed]}
            onPress={() => openSheet('score', card)}
          >
            <Text style={styles.enterText}>
              <Ic name="create-outline" size={16} />
              {'  SKORU GİR'}
            </Text>
          </Pressable>
          {!tournament && (
            <Pressable
              accessibilityRole="button"
              style={({pressed}) => [styles.notPlayed, pressed && styles.pressed]}
              onPress={() => openSheet('notPlayed', card)}
            >
              <Text style={styles.notPlayedText}>Oynanmadı</Text>
            </Pressable>
          )}
        </View>
      )}
      {canScore && !friendly && !tournament && (
        <LinkButton
          icon="person-remove-outline"
          text="Rakip gelmedi mi? Bildir (hükmen galibiyet)"
          onPress={() => openSheet('noShow', card)}
        />
      )}
      {walkover && (
        <Text style={styles.walkover}>
          <Ic name="flag" size={13} />
          {` Hükmen galibiyet: ${teamNames(walkover === 'A' ? card.teamA : card.teamB)} (rakip gelmedi, puansız)`}
        </Text>
      )}
      {noShowMe && (
        <LinkButton
          icon="alert-circle-outline"
          tint={LOSS}
          text="Gelmedi olarak bildirildin (−20, 1 ihtar). Hatalıysa itiraz et"
          onPress={() => openSheet('objectNoShow', card)}
        />
      )}
      {isAhead && plays && (
        <LinkButton icon="exit-outline" text="Maçtan ayrıl" onPress={() => askToLeaveMatch(me, card, isFocused)} />
      )}
      {isAhead && !plays && <DeleteLink card={card} />}
      {canObject && <ObjectLink card={card} />}
    </View>
  );
}

/** For whoever manages the court and plays no longer. */
function DeleteLink({card}: {card: BoardTicket}) {
  const me = useMemberId();
  const now = useNow();
  if (card.matchAt - now < DAY_MS) return null;
  return <LinkButton icon="trash-outline" text="İlanı sil" onPress={() => askToDeleteListing(me, card)} />;
}

function ObjectLink({card}: {card: BoardTicket}) {
  const now = useNow();
  const {openSheet} = useBoardControls();
  return (
    <LinkButton
      icon="alert-circle-outline"
      text={`Skor yanlış mı? İtiraz et · ${countdown(card.deadline ?? now, now)} kaldı`}
      onPress={() => openSheet('objectResult', card)}
    />
  );
}

interface LinkProps {
  icon: IconName;
  text: string;
  tint?: string;
  onPress: () => void;
}

const LinkButton = ({icon, text, tint, onPress}: LinkProps) => (
  <Pressable accessibilityRole="button" hitSlop={4} style={styles.link} onPress={onPress}>
    <Text style={[styles.linkText, tint !== undefined && {color: tint}]}>
      <Ic name={icon} size={14} />
      {` ${text}`}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  actions: {gap: 8, paddingHorizontal: 14, paddingBottom: 12},
  chat: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: color.fill,
  },
  chatText: {fontFamily: Font.bold, fontSize: 14, color: color.text},
  hint: {flex: 1, fontFamily: Font.regular, fontSize: 12, textAlign: 'right', color: color.faint},
  pressed: {transform: [{scale: 0.98}]},
  score: {flexDirection: 'row', gap: 8},
  enter: {
    flex: 1,
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    backgroundColor: color.accent,
  },
  enterText: {fontFamily: Font.black, fontSize: 14, color: color.onAccent},
  notPlayed: {
    minHeight: 46,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 23,
    backgroundColor: color.fill,
  },
  notPlayedText: {fontFamily: Font.bold, fontSize: 13.5, color: color.soft},
  walkover: {fontFamily: Font.semibold, fontSize: 12.5, lineHeight: 18, color: '#FFD54A'},
  link: {minHeight: 32, justifyContent: 'center'},
  linkText: {fontFamily: Font.semibold, fontSize: 12.5, lineHeight: 17, color: color.faint},
});
