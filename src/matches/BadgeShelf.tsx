import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {BADGES, type Badge} from './badges';
import {cardStyles} from './cardStyles';
import {type HeldBadges, useBadges} from './useBadges';

interface Props {
  /** Whose badges. */
  userId?: string | null;
  title?: string;
  /** A white card, for light screens. */
  light?: boolean;
}

const NONE: HeldBadges = {};
const longDate = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'long', year: 'numeric'});

/** All badges, the member's own first. A press tells how one is earned. */
export function BadgeShelf({userId, title = 'ROZETLER', light = false}: Props) {
  const {data, isLoadingError, refetch} = useBadges(userId);
  const held = data ?? NONE;
  const [open, setOpen] = useState<Badge | null>(null);
  if (!userId) return null;
  const earned = BADGES.filter(({code}) => code in held);
  const missing = BADGES.filter(({code}) => !(code in held));
  return (
    <View style={[cardStyles.card, styles.card, light && cardStyles.lightCard]}>
      <View style={styles.head}>
        <Text role="heading" style={[cardStyles.heading, light && cardStyles.lightSoft]}>
          {title}
        </Text>
        <Text style={[styles.count, light && cardStyles.lightText]}>
          {data ? Object.keys(data).length : '–'}/{BADGES.length}
        </Text>
      </View>
      {isLoadingError ? (
        <LoadFailed small message="Rozetler yüklenemedi." onRetry={refetch} />
      ) : (
        <View style={styles.grid}>
          {[...earned, ...missing].map(badge => {
            const isEarned = badge.code in held;
            return (
              <Pressable
                key={badge.code}
                accessibilityRole="button"
                accessibilityLabel={`${badge.title}, ${isEarned ? 'kazanıldı' : 'henüz kazanılmadı'}`}
                style={({pressed}) => [styles.badge, pressed && styles.pressed]}
                onPress={() => setOpen(badge)}
              >
                <Medal badge={badge} earned={isEarned} light={light} />
                <Text
                  numberOfLines={3}
                  style={[styles.name, light && cardStyles.lightText, !isEarned && styles.missing]}
                >
                  {badge.title}
                </Text>
              </Pressable>
            );
          })}
        </View>
      )}
      {open && <BadgeDetail badge={open} earnedAt={held[open.code]} onClose={() => setOpen(null)} />}
    </View>
  );
}

function BadgeDetail({badge, earnedAt, onClose}: {badge: Badge; earnedAt?: string; onClose: () => void}) {
  return (
    <Modal transparent animationType="fade" statusBarTranslucent onRequestClose={onClose}>
      <Pressable feedback={false} accessibilityLabel="Kapat" style={styles.backdrop} onPress={onClose}>
        <View style={styles.detail}>
          <Medal badge={badge} earned={Boolean(earnedAt)} large />
          <Text role="heading" style={styles.detailTitle}>
            {badge.title}
          </Text>
          <Text style={styles.rule}>{badge.detail}</Text>
          <Text style={[styles.status, earnedAt ? styles.earned : null]}>
            {earnedAt ? `Kazanıldı · ${longDate.format(new Date(earnedAt))}` : 'Henüz kazanılmadı'}
          </Text>
        </View>
      </Pressable>
    </Modal>
  );
}

interface MedalProps {
  badge: Badge;
  earned: boolean;
  large?: boolean;
  light?: boolean;
}

function Medal({badge, earned, large = false, light = false}: MedalProps) {
  const size = large ? 76 : 44;
  const locked = light ? styles.lightLocked : styles.locked;
  return (
    <View
      style={[
        styles.medal,
        {width: size, height: size, borderRadius: size / 2},
        earned ? {backgroundColor: badge.color} : locked,
      ]}
    >
      <Text style={earned ? styles.medalIcon : light ? styles.lightLock : styles.lock}>
        <Ic name={earned ? badge.icon : 'lock-closed'} size={large ? 34 : 18} />
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {gap: space.lg},
  head: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  count: {fontFamily: Font.bold, fontSize: 13, color: color.soft},
  grid: {flexDirection: 'row', flexWrap: 'wrap', rowGap: 12},
  badge: {width: '25%', alignItems: 'center', gap: 6, paddingHorizontal: 2},
  pressed: {transform: [{scale: 0.95}]},
  medal: {alignItems: 'center', justifyContent: 'center'},
  medalIcon: {color: '#16181D'},
  locked: {backgroundColor: 'rgba(255,255,255,0.07)'},
  lock: {color: 'rgba(255,255,255,0.35)'},
  lightLocked: {backgroundColor: 'rgba(12,16,20,0.06)'},
  lightLock: {color: 'rgba(12,16,20,0.35)'},
  name: {fontFamily: Font.semibold, fontSize: 11.5, lineHeight: 15, textAlign: 'center', color: color.text},
  missing: {opacity: 0.45},
  backdrop: {flex: 1, alignItems: 'center', justifyContent: 'center', padding: 28, backgroundColor: 'rgba(0,0,0,0.6)'},
  detail: {
    width: '100%',
    maxWidth: 320,
    alignItems: 'center',
    gap: 6,
    padding: space.xl,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.raised,
  },
  detailTitle: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 24,
    lineHeight: 28,
    marginTop: 10 + dotRoom.marginTop,
    textAlign: 'center',
    color: color.text,
  },
  rule: {fontFamily: Font.regular, fontSize: 15, lineHeight: 21, textAlign: 'center', color: color.soft},
  status: {fontFamily: Font.bold, fontSize: 13.5, marginTop: 8, color: color.faint},
  earned: {color: color.accent},
});
