import {Text, type TextProps} from 'react-native';
import {Ic, type IconName} from '@/kit/Ic';

/** A card is a picture: its texts keep their size, whatever size the member's phone gives to others. */
export const CardText = (props: TextProps) => <Text allowFontScaling={false} {...props} />;

export const CardIcon = ({name, size}: {name: IconName; size: number}) => (
  <Ic name={name} size={size} allowFontScaling={false} />
);
