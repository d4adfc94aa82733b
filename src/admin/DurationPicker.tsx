import {Choices} from './Choices';

interface Props {
  /** How many days something lasts, null for ever: `endsAtFrom` makes an end of it. */
  options: readonly {label: string; days: number | null}[];
  /** The chosen option's index. */
  value: number;
  onChange: (index: number) => void;
}

export const DurationPicker = ({options, ...props}: Props) => (
  <Choices {...props} options={options.map(({label}, value) => ({label, value}))} />
);
