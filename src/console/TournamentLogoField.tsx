import type {ReactNode} from 'react';
import {StyleSheet, View} from 'react-native';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {type LogoProps, useLogo} from '@/tournaments/useLogo';

/** The tournament's logo, as operators choose it. `hint` stands there while it has none. */
export function TournamentLogoField({hint, ...props}: LogoProps & {hint?: ReactNode}) {
  const {preview, chosen, chooseLabel, choose, remove} = useLogo(props, 56);
  return (
    <View style={[adminStyles.row, styles.row]}>
      {preview}
      <View style={[adminStyles.fill, styles.actions]}>
        <AdminButton kind="outline" icon="image-outline" label={chooseLabel} onPress={choose} />
        {chosen ? <AdminButton kind="danger" label="Kaldır (PELTO logosu)" onPress={remove} /> : hint}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {gap: 12},
  actions: {gap: 8},
});
