import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {NotificationBadge, UnreadBadge} from '@/social/badges';

export function ProfileHeaderActions({onMenu}: {onMenu: () => void}) {
  return (
    <View style={styles.row}>
      <HeaderButton
        icon="chatbubble-ellipses-outline"
        label="Mesajlar"
        badge={<UnreadBadge />}
        onPress={() => router.push('/messages')}
      />
      <HeaderButton
        icon="notifications-outline"
        label="Bildirimler"
        badge={<NotificationBadge />}
        onPress={() => router.push('/notifications')}
      />
      <HeaderButton icon="menu-outline" size={26} label="Menüyü aç" onPress={onMenu} />
    </View>
  );
}

interface ButtonProps {
  icon: IconName;
  size?: number;
  label: string;
  badge?: ReactNode;
  onPress: () => void;
}

function HeaderButton({icon, size = 23, label, badge, onPress}: ButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={{top: 6, bottom: 6, left: 2, right: 2}}
      style={({pressed}) => [styles.button, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={styles.icon}>
        <Ic name={icon} size={size} />
      </Text>
      {badge}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', gap: 4},
  button: {width: 38, height: 38, alignItems: 'center', justifyContent: 'center'},
  pressed: {opacity: 0.6},
  icon: {color: color.text},
});
