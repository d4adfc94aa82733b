import Ionicons from '@expo/vector-icons/Ionicons';
import {Text} from 'react-native';

export type IconName = keyof typeof Ionicons.glyphMap;

interface Props {
  name: IconName;
  size?: number;
  /** False where the text around it keeps its size too, whatever size the member's phone gives to texts. */
  allowFontScaling?: boolean;
}

/** An icon inside a text: it takes the text's colour and stands on its line. Name the control, the icon has no name. */
export function Ic({name, size = 14, allowFontScaling}: Props) {
  return (
    <Text aria-hidden allowFontScaling={allowFontScaling} style={{fontFamily: FAMILY, fontSize: size}}>
      {String.fromCodePoint(Number(Ionicons.glyphMap[name]))}
    </Text>
  );
}

const FAMILY = Ionicons.getFontFamily();
