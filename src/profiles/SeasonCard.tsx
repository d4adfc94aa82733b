import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {upper} from '@/kit/upper';
import {useSmallPhone} from '@/kit/useSmallPhone';
import {usePlayers} from '@/matches/PlayersProvider';
import {filterByScope, type Player} from '@/matches/players';
import {ProfileCard} from './ProfileCard';

/** Where the member stands in their district, their city and the country. */
export function SeasonCard({player}: {player: Player}) {
  const players = usePlayers(state => state.players);
  const {city, district, rank, wins} = player;
  /** A dash for whoever stands below the directory's last member. */
  const place = (scope: 'district' | 'city') => {
    const index = filterByScope(players, scope, player).findIndex(({id}) => id === player.id);
    return index < 0 ? '–' : `#${index + 1}`;
  };
  return (
    <ProfileCard eyebrow="BU SEZON" title="Sezon istatistikleri" badge={`#${rank} TÜRKİYE`}>
      <View style={styles.tiles}>
        {district !== '' && (
          <>
            <Tile figure={place('district')} label={upper(district)} />
            <Tile figure={place('city')} label={upper(city)} />
          </>
        )}
        <Tile figure={`#${rank}`} label="TÜRKİYE" />
        <Tile figure={String(wins)} label="GALİBİYET" />
      </View>
    </ProfileCard>
  );
}

function Tile({figure, label}: {figure: string; label: string}) {
  const small = useSmallPhone();
  return (
    <View style={[styles.tile, small && styles.half]}>
      <Text numberOfLines={1} style={styles.figure}>
        {figure}
      </Text>
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  tiles: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  tile: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 14,
    paddingHorizontal: 4,
    borderRadius: 16,
    backgroundColor: color.fill,
  },
  half: {flexBasis: '45%'},
  figure: {fontFamily: Font.displayBlack, fontSize: 21, lineHeight: 25, color: color.text},
  label: {fontFamily: Font.bold, fontSize: 9.5, letterSpacing: 0.3, color: color.soft},
});
