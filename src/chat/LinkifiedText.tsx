import {openBrowserAsync} from 'expo-web-browser';
import {Platform, type StyleProp, Text, type TextStyle} from 'react-native';
import {openExternal, webAddress} from '@/kit/openExternal';
import {linkSegments} from './linkSegments';

interface Props {
  text: string;
  style?: StyleProp<TextStyle>;
  linkStyle?: StyleProp<TextStyle>;
  selectable?: boolean;
}

/** A text whose web addresses can be tapped. */
export function LinkifiedText({text, style, linkStyle, selectable}: Props) {
  const segments = linkSegments(text);
  return (
    <Text selectable={selectable} style={style}>
      {segments.map((segment, place) =>
        segment.link ? (
          <Text
            // biome-ignore lint/suspicious/noArrayIndexKey: the pieces of one text never move
            key={place}
            role="link"
            style={[UNDERLINED, linkStyle]}
            onPress={() => openLink(segment.text)}
          >
            {segment.text}
          </Text>
        ) : (
          segment.text
        ),
      )}
    </Text>
  );
}

/** Opens a web address that stands in a text, with or without its scheme, over the app. */
export function openLink(address: string): void {
  const url = webAddress(address);
  if (Platform.OS === 'web')
    openExternal(url); // the page must not get hold of this one
  else openBrowserAsync(url).catch(() => openExternal(url));
}

const UNDERLINED: TextStyle = {textDecorationLine: 'underline'};
