import {useQuery} from '@tanstack/react-query';
import {type Href, router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {isAdminQuery} from '@/account/BlocksProvider';
import {confirmDeleteAccount, confirmSignOut} from '@/account/confirmations';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import type {IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {setTapFeedbackEnabled, tapFeedbackEnabled} from '@/kit/tapFeedback';
import {useCloseThen} from '@/kit/useCloseThen';
import {MenuSheet} from './MenuSheet';
import {SignOutButton} from './SignOutButton';

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** The way to the member's settings and other screens, and out of the account. */
export function MainMenu({visible, onClose}: Props) {
  const {signOut, deleteAccount} = useAuth();
  const [ticks, setTicks] = useState(tapFeedbackEnabled);
  const {closeThen, onDismiss} = useCloseThen(onClose);
  const memberId = useMemberId();
  const signedIn = memberId !== null;
  // Asked at each opening: somebody may have made the member an operator since.
  const {data: isAdmin} = useQuery({...isAdminQuery(memberId), enabled: visible && signedIn, staleTime: 0});

  const screen = (icon: IconName, title: string, href: Href, value?: string) => ({
    icon,
    title,
    value,
    onPress() {
      onClose();
      router.push(href);
    },
  });
  function switchTicks() {
    setTapFeedbackEnabled(!ticks);
    setTicks(!ticks);
  }

  const own = [
    {
      label: 'DOKUNMA',
      entries: [
        {
          icon: 'phone-portrait-outline' as const,
          title: 'Dokunma titreşimi',
          value: ticks ? 'Açık' : 'Kapalı',
          onPress: switchTicks,
        },
      ],
    },
    {
      label: 'BİLDİRİMLER',
      entries: [screen('notifications-outline', 'Bildirimler', '/notification-settings', 'Ayarla')],
    },
    {
      label: 'SOSYAL',
      entries: [
        screen('bag-handle-outline', 'PELTO Mağaza', '/market'),
        screen('gift-outline', 'Arkadaşını davet et', '/invite'),
        screen('people-outline', 'Arkadaşlarım', '/friends'),
        screen('chatbubble-ellipses-outline', 'Mesaj ayarları', '/message-settings', 'Kimler yazabilir'),
        screen('ban-outline', 'Engellenen kullanıcılar', '/blocked'),
        ...(isAdmin
          ? [
              screen('stats-chart-outline', 'PELTO İstatistikleri', '/admin/stats'),
              screen('shield-checkmark-outline', 'Yönetici paneli', '/admin'),
            ]
          : []),
      ],
    },
  ];
  const legal = {
    label: 'YASAL',
    entries: [
      screen('shield-checkmark-outline', 'Gizlilik politikası', '/legal/privacy'),
      screen('document-text-outline', 'Kullanım şartları', '/legal/terms'),
    ],
  };
  return (
    <MenuSheet
      visible={visible}
      caption="Menü"
      groups={signedIn ? [...own, legal] : [legal]}
      onClose={onClose}
      onDismiss={onDismiss}
    >
      {signedIn && (
        <>
          <SignOutButton label="Çıkış yap" onPress={() => closeThen(() => confirmSignOut(signOut))} />
          <Pressable
            accessibilityRole="button"
            style={styles.remove}
            onPress={() => closeThen(() => confirmDeleteAccount(deleteAccount))}
          >
            <Text style={styles.removeText}>Hesabımı sil</Text>
          </Pressable>
        </>
      )}
    </MenuSheet>
  );
}

const styles = StyleSheet.create({
  remove: {alignSelf: 'center', minHeight: 44, justifyContent: 'center', paddingHorizontal: 16, marginTop: 4},
  removeText: {fontFamily: Font.medium, fontSize: 13.5, color: color.faint, textDecorationLine: 'underline'},
});
