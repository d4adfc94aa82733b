import Ionicons from '@expo/vector-icons/Ionicons';
import type {ComponentProps} from 'react';

export type IconName = ComponentProps<typeof Ionicons>['name'];

/** An icon inside a text: it takes the text's colour and stands on its line. Name the control, the icon has no name. */
export function Ic({name, size = 14}: {name: IconName; size?: number}) {
  return <Ionicons name={name} size={size} aria-hidden />;
}
