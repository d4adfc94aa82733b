import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {upper} from '@/kit/upper';
import {usePlayers} from '@/matches/PlayersProvider';
import type {PlayerRegion} from '@/matches/playerRegions';
import {filterByScope, type RankingScope} from '@/matches/players';
import {ProfileCard} from './ProfileCard';

/** Where the member stands in their district, city and the whole country. */
export function RankPlaces({activeRegion}: {activeRegion: PlayerRegion | null}) {
  const players = usePlayers(state => state.players);
  const scopes: [RankingScope, string][] = [
    ['district', activeRegion?.district ?? 'Semt'],
    ['city', activeRegion?.city ?? 'Şehir'],
    ['country', 'Türkiye'],
  ];
  return (
    <Pressable accessibilityRole="button" accessibilityLabel="Sıralamayı aç" onPress={() => openTab('/explore')}>
      <ProfileCard
        eyebrow="BU SEZON"
        title="Sıralamadaki yerin"
        badge={
          <Text style={styles.link}>
            {'Sıralama  '}
            <Ic name="chevron-forward" size={12} />
          </Text>
        }
      >
        <View style={styles.tiles}>
          {scopes.map(([scope, label]) => {
            const ranking = filterByScope(players, scope, activeRegion);
            const place = ranking.findIndex(({isMe}) => isMe) + 1;
            return (
              <View key={scope} style={styles.tile}>
                <Text style={styles.place}>{place ? `#${place}` : '–'}</Text>
                <Text numberOfLines={1} style={styles.label}>
                  {upper(label)}
                </Text>
                <Text style={styles.count}>{players.length ? ranking.length : '–'} oyuncu</Text>
              </View>
            );
          })}
        </View>
      </ProfileCard>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  link: {fontFamily: Font.bold, fontSize: 13, color: color.accent},
  tiles: {flexDirection: 'row', gap: 8},
  tile: {flex: 1, alignItems: 'center', gap: 4, paddingVertical: 12, borderRadius: 16, backgroundColor: color.fill},
  place: {fontFamily: Font.displayBlack, fontSize: 22, lineHeight: 27, color: color.accent},
  label: {maxWidth: '90%', fontFamily: Font.bold, fontSize: 11, color: color.text},
  count: {fontFamily: Font.regular, fontSize: 11, color: color.faint},
});
