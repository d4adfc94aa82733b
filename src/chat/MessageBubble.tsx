import type {ReactNode} from 'react';
import {type GestureResponderEvent, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {LinkifiedText} from './LinkifiedText';

interface Props {
  text: string;
  /** The time, and what became of the message. */
  foot: string;
  own: boolean;
  /** Who writes, over the text. On the member's own messages only a screen reader tells it: the eye sees their place. */
  name?: string;
  /** Beside the bubble, 28 points wide; null keeps its place free. */
  picture?: ReactNode;
  /** Follows another message of the same member. */
  goesOn?: boolean;
  /** For long texts. */
  wide?: boolean;
  /** Is being edited. */
  marked?: boolean;
  onLongPress?: (event: GestureResponderEvent) => void;
}

/** A message as every chat shows it: the member's own at the right, the others' at the left. */
export function MessageBubble({text, foot, own, name, picture, goesOn, wide, marked, onLongPress}: Props) {
  const content = (
    <>
      {name && (
        <Text numberOfLines={1} style={[styles.name, own && styles.unseen]}>
          {name}
        </Text>
      )}
      <LinkifiedText
        text={text}
        selectable={!onLongPress}
        style={[styles.text, own && styles.ownText]}
        linkStyle={own ? styles.ownLink : styles.link}
      />
      <Text style={[styles.foot, own && styles.ownFoot]}>{foot}</Text>
    </>
  );
  const look = [styles.bubble, own ? styles.own : styles.other, wide && styles.wide, marked && styles.marked];
  return (
    <View style={[styles.row, own && styles.ownRow, goesOn && styles.goesOn, picture === null && styles.indented]}>
      {picture}
      {onLongPress ? (
        <Pressable
          accessibilityHint="Kopyalamak veya düzenlemek için basılı tut"
          delayLongPress={350}
          style={look}
          onLongPress={onLongPress}
        >
          {content}
        </Pressable>
      ) : (
        <View style={look}>{content}</View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'flex-end', gap: 8, marginTop: 10, marginHorizontal: 12},
  ownRow: {justifyContent: 'flex-end'},
  goesOn: {marginTop: 3},
  indented: {paddingLeft: 36}, // a picture and the gap after it
  bubble: {maxWidth: '78%', paddingHorizontal: 14, paddingTop: 9, paddingBottom: 7, borderRadius: 20},
  wide: {maxWidth: '88%'},
  own: {borderBottomRightRadius: 5, backgroundColor: '#C8DD00'},
  other: {borderBottomLeftRadius: 5, backgroundColor: color.raised},
  marked: {outlineWidth: 2, outlineOffset: 2, outlineStyle: 'solid', outlineColor: color.accent},
  name: {fontFamily: Font.bold, fontSize: 12.5, lineHeight: 17, color: color.accent, marginBottom: 1},
  // Not without a size, or a screen reader may pass over it
  unseen: {position: 'absolute', color: 'transparent', userSelect: 'none', pointerEvents: 'none'},
  text: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 21, color: color.text},
  ownText: {fontFamily: Font.medium, color: color.onAccent},
  link: {fontFamily: Font.bold, color: '#8EC9FF'},
  ownLink: {fontFamily: Font.bold},
  foot: {
    alignSelf: 'flex-end',
    fontFamily: Font.regular,
    fontSize: 11.5,
    lineHeight: 15,
    color: color.faint,
    marginTop: 2,
  },
  ownFoot: {color: 'rgba(12,16,20,0.7)'},
});
