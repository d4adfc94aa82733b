import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {cardStyles} from '@/matches/cardStyles';
import {type Achievement, useAchievements} from './achievements';

const day = new Intl.DateTimeFormat('tr-TR');

/** A member's showcase: championships and what the operators added. Others see it only when something stands in it. */
export function AchievementsCard({userId, own = false}: {userId: string; own?: boolean}) {
  const {list} = useAchievements(userId);
  if (!list || (!list.length && !own)) return null;
  const titles = list.filter(({kind}) => kind === 'tournament').length;
  return (
    <View style={cardStyles.card}>
      <View style={styles.head}>
        <View style={styles.copy}>
          <Text style={cardStyles.heading}>BAŞARIMLAR</Text>
          <Text style={styles.title}>{list.length ? `${list.length} başarım` : 'Vitrinin boş'}</Text>
        </View>
        {titles > 0 && (
          <Text style={styles.champion}>
            <Ic name="trophy" size={12} />
            {`  ${titles} ŞAMPİYONLUK`}
          </Text>
        )}
      </View>
      {list.length === 0 && (
        <Text style={styles.text}>Turnuva kazan, şampiyonluğun +300 PELTO puanıyla burada parlasın.</Text>
      )}
      {list.map(entry => (
        <Entry key={entry.id} entry={entry} />
      ))}
    </View>
  );
}

function Entry({entry: {kind, icon, title, detail, points, created_at}}: {entry: Achievement}) {
  const won = kind === 'tournament';
  return (
    <View style={styles.entry}>
      <View style={[styles.badge, won && styles.gold]}>
        <Text style={{color: won ? '#16181D' : color.accent}}>
          <Ic name={icon as IconName} size={20} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={2} style={styles.name}>
          {title}
        </Text>
        <Text numberOfLines={2} style={styles.text}>
          {detail || day.format(new Date(created_at))}
        </Text>
      </View>
      {points > 0 && <Text style={styles.points}>+{points}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  head: {flexDirection: 'row', alignItems: 'center', gap: 10},
  copy: {flex: 1, gap: 3},
  title: {fontFamily: Font.extrabold, fontSize: 20, color: color.text},
  champion: {
    overflow: 'hidden',
    paddingHorizontal: 10,
    paddingVertical: 5,
    borderRadius: 12,
    fontFamily: Font.black,
    fontSize: 11,
    color: '#16181D',
    backgroundColor: '#FFD54A',
  },
  text: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  entry: {flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 12},
  badge: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  gold: {backgroundColor: '#FFD54A'},
  name: {fontFamily: Font.bold, fontSize: 15, lineHeight: 20, color: color.text},
  points: {fontFamily: Font.extrabold, fontSize: 16, color: color.accent},
});
