import {Image} from 'expo-image';
import {StyleSheet, Text, View} from 'react-native';
import {ownPicture} from '@/backend/ownPicture';
import {color} from './color';
import {Font} from './Font';
import {Pressable} from './Pressable';
import {SectionPoll, type SectionVotes} from './SectionPoll';

export interface SectionRow {
  /** Tells the card from its siblings; the title does when this is absent. */
  key?: string;
  /** For the screen that orders the rows; the page draws them as they come. */
  sortAt?: number;
  /** The member's own listing. */
  owned?: boolean;
  /** In capitals. */
  eyebrow: string;
  trailing?: string;
  countdown?: string;
  /** The owner's picture. */
  avatar?: {initials: string; uri: string | null};
  title: string;
  detail: string;
  poll?: SectionVotes;
  /** Makes the card a button. */
  onPress?: () => void;
  onResult?: () => void;
  resultLabel?: string;
}

/** One listing on a section screen. */
export function SectionCard({row, raised}: {row: SectionRow; raised: boolean}) {
  const {owned, eyebrow, trailing, countdown, avatar, title, detail, poll, onPress, onResult} = row;
  const picture = ownPicture(avatar?.uri);
  return (
    <View style={[styles.card, raised && styles.raisedCard, owned && styles.owned]}>
      {/* Under the rest, so that the card's own buttons are none inside a button and can be told apart by ear. */}
      {onPress && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={[eyebrow, trailing, countdown, title, detail].filter(Boolean).join(', ')}
          style={({pressed}) => [styles.ground, pressed && styles.pressed]}
          onPress={onPress}
        />
      )}
      <View style={styles.texts}>
        <View style={[styles.topLine, raised && styles.divided]}>
          <Text style={[styles.eyebrow, owned && styles.accent]}>{eyebrow}</Text>
          {trailing && <Text style={raised ? styles.trailing : styles.flatTrailing}>{trailing}</Text>}
        </View>
        {countdown && (
          <View style={styles.countdown}>
            <View style={styles.dot} />
            <Text style={styles.countdownText}>{countdown}</Text>
          </View>
        )}
        {avatar ? (
          <View style={styles.owner}>
            {picture ? (
              <Image source={picture} style={styles.picture} />
            ) : (
              <View style={[styles.picture, styles.tile]}>
                <Text style={styles.tileText}>{avatar.initials}</Text>
              </View>
            )}
            <View style={styles.ownerCopy}>
              <Text style={styles.ownerLabel}>İLAN SAHİBİ</Text>
              <Text style={styles.title}>{title}</Text>
            </View>
          </View>
        ) : (
          <Text style={[styles.title, raised ? styles.aloneTitle : styles.flatTitle]}>{title}</Text>
        )}
        <Text style={raised ? styles.detail : styles.flatDetail}>{detail}</Text>
      </View>
      {poll && <SectionPoll {...poll} />}
      {onResult && (
        <Pressable accessibilityRole="button" style={styles.result} onPress={onResult}>
          <Text style={styles.resultText}>{row.resultLabel ?? 'SONUCU GİR'}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {padding: 17, borderRadius: 15, backgroundColor: '#16181D'},
  raisedCard: {
    borderRadius: 17,
    borderWidth: 1,
    borderColor: 'rgba(220,224,230,0.12)',
    borderBottomWidth: 3,
    borderBottomColor: 'rgba(255,255,255,0.14)',
    backgroundColor: '#1E2126',
    boxShadow: '0px 5px 8px rgba(18,21,25,0.22)',
  },
  owned: {borderWidth: 1.5, borderColor: color.accent, borderBottomColor: '#AEBF00'},
  ground: {...StyleSheet.absoluteFill, borderRadius: 14},
  pressed: {backgroundColor: 'rgba(255,255,255,0.05)'},
  texts: {pointerEvents: 'none'},
  topLine: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: 12},
  divided: {paddingBottom: 10, borderBottomWidth: 1, borderBottomColor: 'rgba(255,255,255,0.1)'},
  eyebrow: {flexShrink: 1, fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1, color: '#A8A8A8'},
  accent: {color: color.accent},
  trailing: {fontFamily: Font.black, fontSize: 11, color: color.accent},
  flatTrailing: {fontFamily: Font.regular, fontSize: 12, color: '#A8A8A8'},
  countdown: {
    alignSelf: 'flex-start',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    marginTop: 9,
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 9,
    borderBottomWidth: 2,
    borderBottomColor: '#AABA00',
    backgroundColor: color.accent,
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: color.onAccent},
  countdownText: {fontFamily: Font.black, fontSize: 11, fontVariant: ['tabular-nums'], color: color.onAccent},
  owner: {flexDirection: 'row', alignItems: 'center', gap: 11, marginTop: 10},
  picture: {width: 42, height: 42, borderRadius: 13},
  tile: {
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 3,
    borderBottomColor: 'rgba(12,16,20,0.3)',
    backgroundColor: color.accent,
  },
  tileText: {fontFamily: Font.black, fontSize: 13, color: color.onAccent},
  ownerCopy: {flex: 1, gap: 2},
  ownerLabel: {fontFamily: Font.black, fontSize: 10.5, letterSpacing: 1, color: '#A8A8A8'},
  title: {fontFamily: Font.extrabold, fontSize: 15, color: color.text},
  aloneTitle: {marginTop: 11},
  flatTitle: {fontSize: 16, marginTop: 9},
  detail: {fontFamily: Font.regular, fontSize: 11, lineHeight: 17, marginTop: 7, color: 'rgba(255,255,255,0.66)'},
  flatDetail: {fontFamily: Font.regular, fontSize: 12, lineHeight: 18, marginTop: 4, color: 'rgba(255,255,255,0.66)'},
  result: {
    minHeight: 37,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 12,
    borderRadius: 10,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.45)',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  resultText: {fontFamily: Font.black, fontSize: 11, color: color.accent},
});
