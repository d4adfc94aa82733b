import type {PropsWithChildren, ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';

interface Props {
  eyebrow?: string;
  title: string;
  /** At the right of the title. */
  badge?: ReactNode;
  /** The badge tells of a loss. */
  fallen?: boolean;
}

/** A part of a profile, under its title. */
export function ProfileCard({eyebrow, title, badge, fallen, children}: PropsWithChildren<Props>) {
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.titles}>
          {eyebrow && <Text style={styles.eyebrow}>{eyebrow}</Text>}
          <Text role="heading" style={styles.title}>
            {title}
          </Text>
        </View>
        {typeof badge === 'string' ? <Text style={[styles.badge, fallen && styles.fallen]}>{badge}</Text> : badge}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {padding: 18, borderRadius: 22, borderWidth: 1, borderColor: color.line, backgroundColor: color.card},
  head: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 10, marginBottom: 14},
  titles: {flexGrow: 1, flexShrink: 1, flexBasis: 130, gap: 4}, // what doesn't fit beside them goes below
  eyebrow: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1.2, color: color.accent},
  title: {fontFamily: Font.displayBlack, fontSize: 19, lineHeight: 24, color: color.text},
  badge: {
    fontFamily: Font.extrabold,
    fontSize: 12,
    color: color.accent,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 15,
    overflow: 'hidden',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  fallen: {color: '#A8A8A8', backgroundColor: 'rgba(255,122,147,0.12)'},
});
