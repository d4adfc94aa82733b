import {Linking, StyleSheet, Text} from 'react-native';
import {INSTAGRAM_URL, WHATSAPP_URL} from '@/backend/settings';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {glass} from '@/kit/glass';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import type {SocialLinks} from '@/matches/deviceData';

/** The ways to reach a member outside the app, as far as they gave them. */
export function ContactLinks({whatsapp, instagram}: SocialLinks) {
  return (
    <>
      {whatsapp && (
        <ContactLink
          icon="logo-whatsapp"
          text="WhatsApp"
          label="WhatsApp ile yaz"
          address={`${WHATSAPP_URL}/${whatsapp}`}
        />
      )}
      {instagram && (
        <ContactLink
          icon="logo-instagram"
          text={`@${instagram}`}
          label={`Instagram: @${instagram}`}
          address={`${INSTAGRAM_URL}/${instagram}`}
        />
      )}
    </>
  );
}

function ContactLink({icon, text, label, address}: {icon: IconName; text: string; label: string; address: string}) {
  const open = () =>
    Linking.openURL(address).catch(() => showAlert('Bağlantı açılamadı', 'Lütfen daha sonra tekrar dene.'));
  return (
    <Pressable
      accessibilityRole="link"
      accessibilityLabel={label}
      style={({pressed}) => [contactPill.pill, pressed && contactPill.pressed]}
      onPress={open}
    >
      <Text numberOfLines={1} style={contactPill.text}>
        <Ic name={icon} size={15} />
        {`  ${text}`}
      </Text>
    </Pressable>
  );
}

export const contactPill = StyleSheet.create({
  pill: {
    ...glass.normal,
    minHeight: 40,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 20,
    boxShadow: 'none',
  },
  pressed: {opacity: 0.7},
  text: {fontFamily: Font.semibold, fontSize: 14, color: color.text},
});
