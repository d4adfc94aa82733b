import {A} from '@/admin/A';
import {Tag} from '@/admin/Tag';

/** How many of the three chances a member has used. */
export const PenaltyTag = ({count}: {count: number}) => (
  <Tag label={`CEZA ${count}/3`} tone={count >= 2 ? A.danger : A.accent2} />
);
