import {Switch} from 'react-native';
import {A} from './A';

interface Props {
  label: string;
  value: boolean | undefined;
  onChange: (value: boolean) => void;
}

// Only the browser's switch knows this property.
const inBrowser = {activeThumbColor: '#FFFFFF'};

/** The system's switch in the operators' colours. */
export const AdminSwitch = ({label, value, onChange}: Props) => (
  <Switch
    {...inBrowser}
    accessibilityLabel={label}
    value={value}
    onValueChange={onChange}
    trackColor={{true: A.ok, false: '#33415C'}}
    thumbColor="#FFFFFF"
  />
);
