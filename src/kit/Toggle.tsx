import {Switch, type SwitchProps} from 'react-native';
import {color} from './color';
import {wasSeen} from './steady';

// Only the browser's switch knows this property.
const inBrowser = {activeThumbColor: '#FFFFFF'};

/** The system's switch in the app's colours. Its label is the title of the row. */
export function Toggle({
  onValueChange,
  ...props
}: {accessibilityLabel: string} & Pick<SwitchProps, 'value' | 'onValueChange' | 'disabled'>) {
  return (
    <Switch
      {...inBrowser}
      {...props}
      trackColor={{true: color.accent, false: '#3A4048'}}
      thumbColor="#FFFFFF"
      onValueChange={value => (wasSeen() ? onValueChange?.(value) : undefined)}
    />
  );
}
