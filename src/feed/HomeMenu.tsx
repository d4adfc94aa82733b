import {type Href, router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {confirmSignOut} from '@/account/confirmations';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {useCloseThen} from '@/kit/useCloseThen';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** Drops down from the header's menu button. */
export function HomeMenu({visible, onClose}: Props) {
  const {session, signOut} = useAuth();
  const {closeThen, onDismiss} = useCloseThen(onClose);
  const open = (href: Href) => () => {
    onClose();
    router.push(href);
  };
  return (
    <Modal
      transparent
      visible={visible}
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={onClose}
      onDismiss={onDismiss}
    >
      <Pressable feedback={false} accessibilityLabel="Menüyü kapat" style={styles.veil} onPress={onClose} />
      <View style={styles.panel}>
        <Entry icon="bag-handle-outline" label="PELTO Mağaza" onPress={open('/market')} />
        {session && <Entry icon="people-outline" label="Arkadaşlarım" onPress={open('/friends')} />}
        <Entry icon="chatbox-ellipses-outline" label="Sorun bildir" onPress={open('/support')} />
        <Entry icon="help-circle-outline" label="Sıkça sorulan sorular" onPress={open('/faq')} />
        <View style={styles.divider} />
        {session ? (
          <Entry
            dim
            icon="log-out-outline"
            label="Çıkış yap"
            onPress={() => closeThen(() => confirmSignOut(signOut))}
          />
        ) : (
          <Entry icon="log-in-outline" label="Giriş yap" onPress={open('/auth')} />
        )}
      </View>
    </Modal>
  );
}

interface EntryProps {
  icon: IconName;
  label: string;
  dim?: boolean;
  onPress: () => void;
}

function Entry({icon, label, dim, onPress}: EntryProps) {
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.entry, pressed && styles.pressed]}
      onPress={onPress}
    >
      <Text style={[styles.icon, dim && styles.dim]}>
        <Ic name={icon} size={20} />
      </Text>
      <Text style={[styles.label, dim && styles.dim]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  veil: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(8,10,13,0.55)'},
  panel: {
    position: 'absolute',
    top: 96,
    right: 12,
    width: 250,
    padding: 8,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.raised,
    boxShadow: '0px 14px 34px rgba(0,0,0,0.45)',
    pointerEvents: 'box-none', // a tap between the entries closes the menu too
  },
  entry: {minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 12, borderRadius: 14},
  pressed: {backgroundColor: color.fill},
  icon: {color: color.accent},
  label: {flex: 1, fontFamily: Font.semibold, fontSize: 15, color: color.text},
  dim: {color: color.faint},
  divider: {height: StyleSheet.hairlineWidth, marginVertical: 6, marginHorizontal: 12, backgroundColor: color.line},
});
