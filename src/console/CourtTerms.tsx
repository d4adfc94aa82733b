import {StyleSheet, Text, View} from 'react-native';
import {AdminSwitch} from '@/admin/AdminSwitch';
import {adminStyles} from '@/admin/adminStyles';
import {Choices} from '@/admin/Choices';

export type Fee = 'split' | 'host';
export const FEE_TEXT: Record<Fee, string> = {split: 'Ücret paylaşılır', host: 'Ücret ilan sahibinden'};
const FEES = (['split', 'host'] as const).map(value => ({value, label: FEE_TEXT[value]}));

interface SwitchRowProps {
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
}

export function SwitchRow({label, value, onChange}: SwitchRowProps) {
  return (
    <View style={styles.row}>
      <Text style={[adminStyles.text, adminStyles.fill]}>{label}</Text>
      <AdminSwitch label={label} value={value} onChange={onChange} />
    </View>
  );
}

interface Props {
  booked: boolean;
  fee: Fee;
  onChange: (change: {booked: boolean} | {fee: Fee}) => void;
}

/** Whether there is a court, and who pays for it. */
export const CourtTerms = ({booked, fee, onChange}: Props) => (
  <>
    <SwitchRow label="Kort alındı" value={booked} onChange={on => onChange({booked: on})} />
    <Choices options={FEES} value={fee} onChange={chosen => onChange({fee: chosen})} />
  </>
);

const styles = StyleSheet.create({row: {minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12}});
