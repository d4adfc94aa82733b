import {type StyleProp, StyleSheet, Text, View, type ViewStyle} from 'react-native';
import {color} from './color';
import {FacePhoto} from './FacePhoto';
import {Font} from './Font';
import {initials} from './initials';
import {upper} from './upper';
import {usePhoto} from './usePhoto';

interface Props {
  name: string | null;
  url: string | null;
  size: number;
  /** A dot at the lower right: green for a member who is online, red for one who is not. */
  online?: boolean;
  /** Initials stand on lime instead of grey. */
  lime?: boolean;
  /** Lime initials on black. */
  dark?: boolean;
  /** Another colour for the initials. */
  ink?: string;
  /** In place of the initials. */
  letters?: string;
  /** For example a ring around it. */
  style?: StyleProp<ViewStyle>;
}

/** A member's round photo, or their initials. Name the member beside it: to a screen reader it is nothing. */
export function MemberPhoto({name, url, size, online, lime, dark, ink, letters, style}: Props) {
  const {photo, onPhotoError} = usePhoto(url);
  const round = {width: size, height: size, borderRadius: size / 2};
  return (
    <View style={[styles.frame, round, lime && styles.lime, dark && styles.dark, style]} aria-hidden>
      <Text
        style={[
          styles.initials,
          {fontSize: size * 0.36},
          lime && styles.onLime,
          dark && styles.onDark,
          ink !== undefined && {color: ink},
        ]}
      >
        {letters ?? upper(initials(name))}
      </Text>
      {photo && <FacePhoto address={photo} size={size} onError={onPhotoError} />}
      {online !== undefined && <View style={[styles.dot, online && styles.online]} />}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#2A2F36',
    pointerEvents: 'none', // or a browser would begin to drag the picture away
  },
  lime: {backgroundColor: color.accent},
  initials: {fontFamily: Font.bold, color: color.text},
  onLime: {color: color.onAccent},
  dark: {backgroundColor: color.card},
  onDark: {color: color.accent},
  dot: {
    position: 'absolute',
    right: -1,
    bottom: -1,
    width: 13,
    height: 13,
    borderRadius: 7,
    borderWidth: 2,
    borderColor: color.page,
    backgroundColor: '#FF5A72',
  },
  online: {backgroundColor: color.online},
});
