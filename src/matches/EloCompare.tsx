import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic, type IconName} from '@/kit/Ic';
import {space} from '@/kit/space';
import {cardStyles} from './cardStyles';
import {type EloProjection, projectElo} from './projectElo';

interface Props {
  myPoints: number;
  theirPoints: number;
  /** Their full name. */
  name: string;
}

/** What a match against or together with another member would do to the viewer's points. */
export function EloCompare({myPoints, theirPoints, name}: Props) {
  const firstName = name.split(' ')[0] ?? name;
  const against = projectElo(myPoints, [], [theirPoints]) as EloProjection;
  const together = projectElo(myPoints, [theirPoints], [myPoints, myPoints]) as EloProjection;
  const gap = theirPoints - myPoints;
  return (
    <View style={[cardStyles.card, styles.card]}>
      <View>
        <Text style={cardStyles.heading}>PUAN KARŞILAŞTIRMASI</Text>
        <Text role="heading" style={styles.title}>{`${firstName} ile maç yaparsan`}</Text>
        <Text style={styles.gap}>
          {gap === 0
            ? 'Puanlarınız eşit.'
            : `${firstName} senden ${grouped(Math.abs(gap))} puan ${gap > 0 ? 'yukarıda' : 'aşağıda'}.`}
        </Text>
      </View>
      <Stakes
        icon="flash"
        title={`Rakip olursanız · kazanma şansın ${chanceText(against.chance)}`}
        won="Kazanırsan"
        lost="Kaybedersen"
        projection={against}
      />
      <Stakes
        icon="people"
        title="Çiftlerde partnerin olursa · senin seviyendeki rakiplere karşı"
        won="Kazanırsanız"
        lost="Kaybederseniz"
        projection={together}
      />
      <Text style={styles.note}>
        Güçlü rakibi yenmek daha çok puan getirir, kaybetmek daha az götürür. Güçlü bir partnerle oynarsan takım
        ortalaman yükselir: kazanınca daha az alır, kaybedince daha çok verirsin. Sayılar senin puanına göre hesaplanır.
      </Text>
    </View>
  );
}

/** "%40"; the ends of the scale in words. */
export function chanceText(chance: number): string {
  if (chance < 0.01) return "%1'den az";
  if (chance > 0.99) return "%99'dan fazla";
  return `%${Math.round(chance * 100)}`;
}

interface StakesProps {
  icon: IconName;
  title: string;
  won: string;
  lost: string;
  projection: EloProjection;
}

function Stakes({icon, title, won, lost, projection: {win, loss}}: StakesProps) {
  return (
    <View style={styles.block}>
      <Text style={styles.blockTitle}>
        <Text style={styles.accent}>
          <Ic name={icon} size={14} />
        </Text>
        {`  ${title}`}
      </Text>
      <View style={styles.cells}>
        <View style={[styles.cell, styles.winCell]}>
          <Text style={styles.label}>{won}</Text>
          <Text style={[styles.value, styles.accent]}>{win > 0 ? `+${win}` : '0'}</Text>
        </View>
        <View style={[styles.cell, styles.lossCell]}>
          <Text style={styles.label}>{lost}</Text>
          <Text style={[styles.value, styles.loss]}>{loss === 0 ? '0' : `−${Math.abs(loss)}`}</Text>
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {gap: space.lg},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 22,
    lineHeight: 26,
    marginTop: 4 + dotRoom.marginTop,
    color: color.text,
  },
  gap: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  block: {gap: space.sm},
  blockTitle: {fontFamily: Font.semibold, fontSize: 13.5, lineHeight: 19, color: color.text},
  accent: {color: color.accent},
  loss: {color: color.danger},
  cells: {flexDirection: 'row', gap: space.sm},
  cell: {flex: 1, gap: 2, paddingVertical: 10, paddingHorizontal: space.md, borderRadius: 14},
  winCell: {backgroundColor: 'rgba(221,244,0,0.1)'},
  lossCell: {backgroundColor: color.dangerFill},
  label: {fontFamily: Font.medium, fontSize: 12.5, color: color.soft},
  value: {fontFamily: Font.displayBlack, fontSize: 25, lineHeight: 29},
  note: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 18, color: color.faint},
});
