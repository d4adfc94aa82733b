import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {space} from '@/kit/space';
import {cardStyles} from './cardStyles';
import {tagLabel} from './sportTags';
import {useSportsmanship} from './useSportsmanship';

interface Props {
  userId?: string | null;
  /** A white card, for light screens. */
  light?: boolean;
}

const stars = new Intl.NumberFormat('tr-TR', {minimumFractionDigits: 1, maximumFractionDigits: 3});

export function SportsmanshipSummary({userId, light = false}: Props) {
  const score = useSportsmanship(userId);
  if (!score) return null;
  const {ratings, average, top_tags} = score;
  const tags = top_tags.map(tagLabel).join(', ');
  return (
    <View style={[cardStyles.card, styles.card, light && cardStyles.lightCard]}>
      <Text role="heading" style={[cardStyles.heading, light && cardStyles.lightSoft]}>
        CENTİLMENLİK
      </Text>
      {average === null ? (
        <Text style={[styles.text, light && cardStyles.lightSoft]}>
          {ratings > 0 ? `${ratings} değerlendirme · puan 3 değerlendirmeden sonra görünür` : 'Henüz değerlendirme yok'}
        </Text>
      ) : (
        <View style={styles.line}>
          <Text style={[styles.average, light && cardStyles.lightText]}>
            <Text style={styles.star}>
              <Ic name="star" size={20} />
            </Text>
            {` ${stars.format(average)}`}
          </Text>
          <Text style={[styles.text, light && cardStyles.lightSoft]}>
            {`${ratings} değerlendirme${tags && ` · ${tags}`}`}
          </Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {gap: space.sm},
  line: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: space.md, rowGap: 2},
  average: {fontFamily: Font.displayBlack, fontSize: 25, lineHeight: 30, color: color.text},
  star: {color: '#FFD54A'},
  text: {flexShrink: 1, fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
});
