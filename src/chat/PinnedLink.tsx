import {useState} from 'react';
import {Linking, StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import type {MatchChatPin} from './matchChat';
import {PinnedLinkDialog} from './PinnedLinkDialog';

interface Props {
  postId: string;
  pin: MatchChatPin | null;
  /** Whether this member may change it. */
  open: boolean;
  /** Gives way to the messages. */
  aside: boolean;
}

/** The one link that stands above a match chat: the court's booking page, a place on the map. */
export function PinnedLink({postId, pin, open, aside}: Props) {
  const [editing, setEditing] = useState(false);
  if ((!pin && !open) || (aside && !editing)) return null; // somebody may be typing in the dialog
  const edit = () => setEditing(true);
  const visit = (url: string) => Linking.openURL(url).catch(() => showAlert('Bağlantı', 'Bağlantı açılamadı.'));
  return (
    <View style={styles.area}>
      {pin ? (
        <>
          <Pressable
            accessibilityRole="link"
            accessibilityLabel={`Sabit bağlantı: ${pin.title}`}
            style={({pressed}) => [styles.card, pressed && styles.pressed]}
            onPress={() => visit(pin.url)}
          >
            <Text style={styles.accent}>
              <Ic name="link" size={20} />
            </Text>
            <View style={styles.copy}>
              <Text style={styles.kicker}>SABİT BAĞLANTI</Text>
              <Text numberOfLines={1} style={styles.title}>
                {pin.title}
              </Text>
              <Text numberOfLines={1} style={styles.url}>
                {pin.url.replace(/^https:\/\//, '')}
              </Text>
            </View>
            <Text style={styles.faint}>
              <Ic name="open-outline" size={17} />
            </Text>
          </Pressable>
          {open && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Bağlantıyı değiştir"
              style={({pressed}) => [styles.edit, pressed && styles.pressed]}
              onPress={edit}
            >
              <Text style={styles.faint}>
                <Ic name="create-outline" size={20} />
              </Text>
            </Pressable>
          )}
        </>
      ) : (
        <Pressable
          accessibilityRole="button"
          style={({pressed}) => [styles.add, pressed && styles.pressed]}
          onPress={edit}
        >
          <Text numberOfLines={1} style={styles.addText}>
            <Ic name="link" size={15} />
            {'  Bağlantı ekle · kort rezervasyonu, konum…'}
          </Text>
        </Pressable>
      )}
      {editing && <PinnedLinkDialog postId={postId} pin={pin} onClose={() => setEditing(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  area: {flexDirection: 'row', gap: 8, paddingHorizontal: 12, paddingVertical: 8, backgroundColor: color.card},
  card: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 14,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.raised,
  },
  pressed: {opacity: 0.75},
  accent: {color: color.accent},
  faint: {color: color.soft},
  copy: {flex: 1, minWidth: 0},
  kicker: {fontFamily: Font.extrabold, fontSize: 9.5, letterSpacing: 0.8, color: color.accent},
  title: {fontFamily: Font.bold, fontSize: 14.5, lineHeight: 19, color: color.text},
  url: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 17, color: color.faint},
  edit: {
    width: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
  },
  add: {
    flex: 1,
    minHeight: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: 'rgba(255,255,255,0.28)',
  },
  addText: {fontFamily: Font.semibold, fontSize: 13.5, color: color.soft},
});
