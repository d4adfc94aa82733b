import {StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {timeRange} from '@/kit/timeRange';
import {upper} from '@/kit/upper';
import type {SharedMatch} from './readFeed';

/** The listing that a post shares. */
export function SharedMatchBlock({match}: {match: SharedMatch}) {
  const state = match.status === 'completed' ? ' · TAMAMLANDI' : match.roster_confirmed_at ? ' · ONAYLANDI' : '';
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Maçı Maçlar sekmesinde aç"
      style={({pressed}) => [styles.block, pressed && styles.pressed]}
      onPress={() => openTab('/matches')}
    >
      <Text numberOfLines={1} style={styles.format}>
        <Ic name="tennisball" size={12} />
        {`  MAÇ · ${upper(match.format)}${state}`}
      </Text>
      <Text numberOfLines={1} style={styles.title}>
        {match.owner?.full_name ?? 'Oyuncu'} maçı
      </Text>
      <Text style={styles.place}>
        {`${match.match_date} · ${timeRange(match.match_time)}  ·  ${match.venue}  ·  ${match.district}`}
      </Text>
      <Text style={styles.way}>
        {'Maçlar sekmesinde gör  '}
        <Ic name="arrow-forward" size={13} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  block: {
    gap: 4,
    marginHorizontal: 14,
    marginBottom: 4,
    padding: 16,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.35)',
    backgroundColor: 'rgba(221,244,0,0.07)',
  },
  pressed: {opacity: 0.75},
  format: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 0.8, color: color.accent},
  title: {...dotRoom, fontFamily: Font.display, fontSize: 22, lineHeight: 27, color: color.text},
  place: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  way: {fontFamily: Font.semibold, fontSize: 13.5, lineHeight: 20, marginTop: 4, color: color.accent},
});
