import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {shareMatchToFeed} from '@/feed/feedPosts';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {glass, glassText} from '@/kit/glass';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {shareText} from '@/kit/shareText';
import {showAlert} from '@/kit/showAlert';
import {messageOf, shareTexts} from './matchShare';

interface Props {
  card: BoardTicket;
  /** Shows the match as a picture in place of this sheet. */
  onPicture: () => void;
  onClose: () => void;
}

/** The ways to show a match to others: on the feed, as a picture or as a text. */
export function ShareSheet({card, onPicture, onClose}: Props) {
  const insets = useSafeAreaInsets();
  const me = useMemberId();
  const [caption, setCaption] = useState('');
  const [posting, setPosting] = useState(false);
  const {head, line, state} = shareTexts(card);

  async function post() {
    if (!me || isDemo(card.postId)) return showAlert('Paylaş', 'Akışta paylaşmak için giriş yap.');
    setPosting(true);
    const {error} = await shareMatchToFeed(me, card.postId, caption, `${head}\n${state}`);
    setPosting(false);
    if (error) return showAlert('Paylaş', error);
    showAlert('Paylaşıldı', 'Maç akışta gönderi olarak paylaşıldı.');
    onClose();
  }
  return (
    <GlassSheet title="Maçı paylaş" bottomInset={insets.bottom} style={styles.sheet}>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <View style={styles.preview}>
          <Text numberOfLines={2} style={styles.head}>
            {head}
          </Text>
          <Text numberOfLines={1} style={styles.line}>
            {line}
          </Text>
          <Text style={styles.state}>{state}</Text>
        </View>
        <TextInput
          multiline
          accessibilityLabel="Gönderi yazısı"
          placeholder="Bir şey yaz (isteğe bağlı)"
          placeholderTextColor={color.faint}
          maxLength={500}
          value={caption}
          onChangeText={setCaption}
          style={styles.caption}
        />
        <Way
          look="primary"
          icon="newspaper-outline"
          label="AKIŞTA GÖNDERİ OLARAK PAYLAŞ"
          busy={posting}
          onPress={post}
        />
        <Way look="teal" icon="image-outline" label="MAÇ KARTI (INSTAGRAM, WHATSAPP)" onPress={onPicture} />
        <Way
          icon="share-social-outline"
          label="Diğer uygulamalarda paylaş"
          onPress={() => shareText(messageOf(card))}
        />
        <Pressable accessibilityRole="button" style={styles.cancel} onPress={onClose}>
          <Text style={styles.cancelText}>Vazgeç</Text>
        </Pressable>
      </ScrollView>
    </GlassSheet>
  );
}

interface WayProps {
  icon: IconName;
  label: string;
  look?: 'primary' | 'teal';
  busy?: boolean;
  onPress: () => void;
}

function Way({icon, label, look, busy = false, onPress}: WayProps) {
  const ink = look ? glassText[look] : color.soft;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{busy, disabled: busy}}
      disabled={busy}
      style={({pressed}) => [styles.way, look ? glass[look] : styles.outlined, pressed && styles.pressed]}
      onPress={onPress}
    >
      {busy ? (
        <ActivityIndicator color={ink} />
      ) : (
        <Text style={[styles.wayText, {color: ink}]}>
          <Ic name={icon} size={16} />
          {`  ${label}`}
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%', borderBottomWidth: 0},
  scroll: {flexGrow: 0, flexShrink: 1},
  body: {gap: 10},
  preview: {gap: 4, padding: 14, borderRadius: 16, backgroundColor: color.fill},
  head: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  line: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.soft},
  state: {fontFamily: Font.semibold, fontSize: 13, lineHeight: 18, color: color.accent},
  caption: {
    minHeight: 70,
    maxHeight: 140,
    padding: 14,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: color.line,
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 21,
    textAlignVertical: 'top',
    color: color.text,
    backgroundColor: color.fill,
  },
  way: {minHeight: 46, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 14, borderRadius: 23},
  outlined: {minHeight: 44, borderWidth: 1, borderColor: 'rgba(255,255,255,0.26)'},
  pressed: {transform: [{scale: 0.98}]},
  wayText: {fontFamily: Font.extrabold, fontSize: 13.5, textAlign: 'center'},
  cancel: {height: 40, alignItems: 'center', justifyContent: 'center'},
  cancelText: {fontFamily: Font.semibold, fontSize: 14.5, color: color.soft},
});
