import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {PollPerson} from './PollPerson';
import {PollSheet} from './PollSheet';
import {DECLINE_REASONS, type PollDecline} from './pollRules';
import {pollStyles} from './pollStyles';

interface Props {
  declines: PollDecline[];
  memberId: string;
  /** Null takes the member's own decline back. */
  onDecline: (reason: string | null) => void;
}

/** Who can't come at any hour, and why; the member among them if they say so. */
export function PollDeclines({declines, memberId, onDecline}: Props) {
  const [asking, setAsking] = useState(false);
  const own = declines.find(({id}) => id === memberId);
  const close = () => setAsking(false);
  return (
    <>
      <Pressable
        accessibilityRole="checkbox"
        accessibilityLabel="Gelemem"
        accessibilityState={{checked: own !== undefined}}
        style={[pollStyles.row, own && styles.declined]}
        onPress={() => (own ? onDecline(null) : setAsking(true))}
      >
        <View style={[pollStyles.box, own && styles.crossed]}>
          {own && (
            <Text style={pollStyles.mark}>
              <Ic name="close" size={18} />
            </Text>
          )}
        </View>
        <View style={styles.copy}>
          <Text style={styles.title}>Gelemem</Text>
          <Text style={styles.hint}>{own ? `${own.reason} · geri almak için dokun` : 'Hiçbir saat bana uymuyor'}</Text>
        </View>
        {declines.length > 0 && <Text style={styles.count}>{`${declines.length} kişi`}</Text>}
      </Pressable>

      {declines.length > 0 && (
        <View>
          <Text style={styles.label}>{`GELEMEYENLER · ${declines.length}`}</Text>
          {declines.map(decline => (
            <PollPerson key={decline.id} person={decline} memberId={memberId} note={decline.reason} />
          ))}
        </View>
      )}

      <PollSheet visible={asking} onClose={close} kicker="GELEMEM" title="Sebebin ne?" closeLabel="Vazgeç">
        <ScrollView style={styles.reasons}>
          {DECLINE_REASONS.map(reason => (
            <Pressable
              key={reason}
              accessibilityRole="button"
              style={styles.reason}
              onPress={() => {
                close();
                onDecline(reason);
              }}
            >
              <Text style={styles.reasonText}>{reason}</Text>
              <Text style={styles.hint}>
                <Ic name="chevron-forward" size={16} />
              </Text>
            </Pressable>
          ))}
        </ScrollView>
        <Text style={styles.note}>
          Gelemem dersen bu anketteki oyların silinir. Fikrin değişirse bir saate oy vermen yeter.
        </Text>
      </PollSheet>
    </>
  );
}

const PINK = '#FF7A90';

const styles = StyleSheet.create({
  declined: {borderColor: 'rgba(255,122,144,0.6)', backgroundColor: 'rgba(255,122,144,0.12)'},
  crossed: {borderColor: PINK, backgroundColor: PINK},
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.extrabold, fontSize: 16, lineHeight: 21, color: color.text},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 17, color: color.faint},
  count: {fontFamily: Font.semibold, fontSize: 13, color: color.soft},
  label: {
    fontFamily: Font.extrabold,
    fontSize: 11.5,
    letterSpacing: 1.1,
    marginTop: 8,
    marginBottom: 2,
    color: color.faint,
  },
  reasons: {flexGrow: 0, flexShrink: 1},
  reason: {
    minHeight: 52,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: color.line,
  },
  reasonText: {fontFamily: Font.semibold, fontSize: 16, color: color.text},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, marginTop: 12, color: color.faint},
});
