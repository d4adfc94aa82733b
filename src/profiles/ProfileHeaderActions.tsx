import {StyleSheet, View} from 'react-native';
import {HeaderButton} from '@/kit/HeaderButton';
import {InboxButtons} from '@/social/InboxButtons';

export function ProfileHeaderActions({onMenu}: {onMenu: () => void}) {
  return (
    <View style={styles.row}>
      <InboxButtons />
      <HeaderButton icon="menu-outline" size={26} label="Menüyü aç" onPress={onMenu} />
    </View>
  );
}

const styles = StyleSheet.create({row: {flexDirection: 'row', gap: 4}});
