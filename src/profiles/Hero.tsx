import type {PropsWithChildren, ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {initials} from '@/kit/initials';
import {upper} from '@/kit/upper';
import {CoachBadge, useIsCoach} from '@/lessons/CoachBadge';

interface Props {
  name: string;
  /** Stands above the name; null when the photo behind the page shows there. */
  portrait: ReactNode;
  /** Whose mark as a coach stands below the name, once the backend has said so. */
  memberId: string | null;
}

/** More letters than fill two lines on a small phone. */
const LONG_NAME = 26;

/** The head of a profile. It leaves the upper part of the page to the member's photo, if there is one. */
export function Hero({name, portrait, memberId, children}: PropsWithChildren<Props>) {
  const isCoach = useIsCoach(memberId);
  return (
    <View style={!portrait && styles.underPhoto}>
      {portrait}
      <Text role="heading" numberOfLines={2} style={[styles.name, name.length > LONG_NAME && styles.longName]}>
        {name}
      </Text>
      {isCoach && <CoachBadge size={13} />}
      {children}
    </View>
  );
}

/** The initials of a member without a photo. */
export function Portrait({name}: {name: string | null}) {
  return (
    <View aria-hidden style={styles.circle}>
      <Text style={styles.initials}>{upper(initials(name ?? ''))}</Text>
    </View>
  );
}

/** The line under the name: what is known of these. */
export function About({parts}: {parts: (string | number | null | undefined)[]}) {
  return (
    <Text numberOfLines={2} style={styles.about}>
      {parts.filter(Boolean).join('  ·  ')}
    </Text>
  );
}

const styles = StyleSheet.create({
  underPhoto: {minHeight: 380, paddingTop: 236},
  circle: {
    alignSelf: 'center',
    width: 104,
    height: 104,
    borderRadius: 52,
    alignItems: 'center',
    justifyContent: 'center',
    marginTop: 14,
    marginBottom: 16,
    borderWidth: 2,
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  initials: {fontFamily: Font.displayBlack, fontSize: 38, color: color.accent},
  name: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 34,
    lineHeight: 38,
    color: color.text,
    textAlign: 'center',
    textShadowColor: 'rgba(0,0,0,0.5)',
    textShadowRadius: 12,
  },
  longName: {fontSize: 24, lineHeight: 28},
  about: {
    fontFamily: Font.medium,
    fontSize: 14.5,
    lineHeight: 21,
    color: color.text,
    textAlign: 'center',
    marginTop: 6,
    textShadowColor: 'rgba(0,0,0,0.6)',
    textShadowRadius: 6,
  },
});
