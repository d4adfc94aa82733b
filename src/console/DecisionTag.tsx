import {A} from '@/admin/A';
import {Tag} from '@/admin/Tag';

const DECISIONS: Record<string, {label: string; tone: string}> = {
  pending: {label: 'BEKLİYOR', tone: A.accent},
  approved: {label: 'ONAYLANDI', tone: A.ok},
  rejected: {label: 'REDDEDİLDİ', tone: A.danger},
  withdrawn: {label: 'GERİ ÇEKİLDİ', tone: '#8A94A8'},
};

/** How a member's request stands. */
export function DecisionTag({status}: {status: string}) {
  const decision = DECISIONS[status];
  return decision && <Tag {...decision} />;
}
