import {type Href, router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormField} from '@/kit/FormField';
import {GlassSegment} from '@/kit/GlassSegment';
import {Ic, type IconName} from '@/kit/Ic';

/** Whether the match counts. Tournament matches and trainings have forms of their own. */
export const KindField = ({friendly, onLeague}: {friendly: boolean; onLeague: () => void}) => (
  <FormField
    label="Puan"
    help={
      friendly
        ? 'Dostluk maçında skor girilmez; puanın değişmez.'
        : 'Maçtan sonra skor girilir, puanın sıralamada işler.'
    }
  >
    <GlassSegment
      height={50}
      options={[
        {value: 'league', label: 'Puanlı lig maçı', render: on => <Kind label="Puanlı lig maçı" on={on} />},
        otherForm('Turnuva maçı', 'trophy-outline', '/tournament/schedule'),
        otherForm('Antrenman', 'fitness-outline', '/training/new'),
      ]}
      value={friendly ? null : 'league'}
      onChange={onLeague}
    />
  </FormField>
);

const otherForm = (label: string, icon: IconName, form: Href) => ({
  value: label,
  label,
  render: () => <Kind label={label} icon={icon} on={false} />,
  onSelect: () => router.push(form),
});

const Kind = ({label, icon, on}: {label: string; icon?: IconName; on: boolean}) => (
  <View style={styles.kind}>
    {icon && (
      <Text style={styles.icon}>
        <Ic name={icon} size={15} />
      </Text>
    )}
    <Text numberOfLines={2} style={[styles.label, on && styles.on]}>
      {label}
    </Text>
  </View>
);

const styles = StyleSheet.create({
  kind: {alignItems: 'center', gap: 1},
  icon: {color: color.soft},
  label: {fontFamily: Font.semibold, fontSize: 12.5, lineHeight: 15, color: color.soft, textAlign: 'center'},
  on: {color: color.text},
});
