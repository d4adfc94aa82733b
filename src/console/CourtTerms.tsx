import {Choices} from '@/admin/Choices';
import {SwitchRow} from '@/kit/SwitchRow';

export type Fee = 'split' | 'host';
export const FEE_TEXT: Record<Fee, string> = {split: 'Ücret paylaşılır', host: 'Ücret ilan sahibinden'};
const FEES = (['split', 'host'] as const).map(value => ({value, label: FEE_TEXT[value]}));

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
