import {StyleSheet, View} from 'react-native';
import {SmallButton} from '@/kit/SmallButton';
import {type LogoProps, useLogo} from './useLogo';

/** The tournament's logo, as its owner chooses it. */
export function LogoField(props: LogoProps) {
  const {preview, chosen, chooseLabel, choose, remove} = useLogo(props, 64);
  return (
    <View style={styles.row}>
      {preview}
      <View style={styles.actions}>
        <SmallButton kind="ghost" icon="image" label={chooseLabel} onPress={choose} />
        {chosen && <SmallButton kind="red" label="Kaldır (PELTO logosu)" onPress={remove} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 14},
  actions: {flex: 1, flexDirection: 'row', flexWrap: 'wrap', gap: 8},
});
