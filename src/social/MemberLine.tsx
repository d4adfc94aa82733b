import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {space} from '@/kit/space';

interface Props {
  name: string | null;
  /** Stands in the name's place: "Sen". */
  label?: string;
  photo: string | null;
  detail?: ReactNode;
  /** Rings the photo in the colour of the friend's presence. */
  online?: boolean;
}

/** A member's photo, name and one line about them: what a row or a button of a member shows. */
export function MemberLine({name, label = name ?? 'Oyuncu', photo, detail, online}: Props) {
  return (
    <View style={styles.line}>
      <MemberPhoto
        name={name}
        url={photo}
        size={44}
        online={online}
        style={online !== undefined && [styles.ring, online && styles.onlineRing]}
      />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {label}
        </Text>
        {detail ? (
          <Text numberOfLines={1} style={styles.detail}>
            {detail}
          </Text>
        ) : null}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: 9},
  ring: {outlineWidth: 1.5, outlineOffset: 2, outlineColor: color.line, outlineStyle: 'solid'},
  onlineRing: {outlineColor: color.online},
  copy: {flex: 1, minWidth: 0},
  name: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
});
