import {Image} from 'expo-image';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';
import {PromptCard} from './PromptCard';

export interface Announcement {
  id: string;
  title: string;
  body?: string | null;
  image_url?: string | null;
  action_label?: string | null;
  /** A route of the app; without one there is nothing to open. */
  action_route?: string | null;
}

/** Width over height of the pictures: the editor cuts them so. */
export const ANNOUNCE_ASPECT = 1.25;

interface Props {
  item: Announcement;
  onClose?: () => void;
  onAction?: () => void;
  /** The card alone, as the operators see it while they write. */
  preview?: boolean;
}

export function AnnouncementView({item, onClose, onAction, preview = false}: Props) {
  return (
    <PromptCard preview={preview}>
      {item.image_url ? (
        <Image source={item.image_url} style={styles.picture} contentFit="cover" accessibilityLabel="Duyuru görseli" />
      ) : (
        <View style={styles.panel}>
          <Text style={styles.accent}>
            <Ic name="megaphone" size={44} />
          </Text>
        </View>
      )}
      <ScrollView style={styles.scroll} contentContainerStyle={styles.copy} showsVerticalScrollIndicator={false}>
        <Text style={styles.eyebrow}>
          <Ic name="megaphone" size={12} />
          {'  '}PELTO DUYURU
        </Text>
        <Text role="heading" style={styles.title}>
          {item.title}
        </Text>
        {item.body ? <Text style={styles.body}>{item.body}</Text> : null}
      </ScrollView>
      <View style={styles.foot}>
        {item.action_route ? (
          <>
            <LimePill onPress={onAction} disabled={!onAction}>
              {item.action_label || 'Göz at'}
              {'  '}
              <Ic name="arrow-forward" size={15} />
            </LimePill>
            <Pressable accessibilityRole="button" onPress={onClose} disabled={!onClose} style={styles.close}>
              <Text style={styles.closeText}>Kapat</Text>
            </Pressable>
          </>
        ) : (
          <LimePill onPress={onClose} disabled={!onClose}>
            Tamam
          </LimePill>
        )}
      </View>
    </PromptCard>
  );
}

const styles = StyleSheet.create({
  picture: {width: '100%', aspectRatio: ANNOUNCE_ASPECT, backgroundColor: color.raised},
  panel: {height: 120, alignItems: 'center', justifyContent: 'center', backgroundColor: color.raised},
  accent: {color: color.accent},
  scroll: {flexGrow: 0, flexShrink: 1},
  copy: {gap: 8, paddingTop: 20, paddingBottom: 16, paddingHorizontal: 20},
  eyebrow: {fontFamily: Font.black, fontSize: 11, letterSpacing: 1.4, color: color.accent},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 29, color: color.text},
  body: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft},
  foot: {gap: 4, paddingHorizontal: 20, paddingTop: 4, paddingBottom: 16},
  close: {minHeight: 46, alignItems: 'center', justifyContent: 'center'},
  closeText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
