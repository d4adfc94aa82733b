import Ionicons from '@expo/vector-icons/Ionicons';
import {Text} from 'react-native';

export type IconName = keyof typeof Ionicons.glyphMap;

/** An icon inside a text: it takes the text's colour and stands on its line. Name the control, the icon has no name. */
export function Ic({name, size = 14}: {name: IconName; size?: number}) {
  return (
    <Text aria-hidden style={{fontFamily: FAMILY, fontSize: size}}>
      {String.fromCodePoint(Number(Ionicons.glyphMap[name]))}
    </Text>
  );
}

const FAMILY = Ionicons.getFontFamily();
