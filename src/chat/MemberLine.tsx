import type {PropsWithChildren} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';

interface Props {
  /** Gives the initials where there is no photo. */
  name: string | null;
  url: string | null;
  label: string;
}

/** A member in the lists around a group, with what can be done about them at the end. */
export function MemberLine({name, url, label, children}: PropsWithChildren<Props>) {
  return (
    <View style={styles.row}>
      <MemberPhoto name={name ?? 'O'} url={url} size={40} />
      <Text numberOfLines={1} style={styles.label}>
        {label}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 54, paddingHorizontal: 4},
  label: {flex: 1, minWidth: 0, fontFamily: Font.semibold, fontSize: 15.5, color: color.text},
});
