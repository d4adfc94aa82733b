import {Image} from 'expo-image';
import {useEffect, useRef, useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, TextInput, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useAuth} from '@/account/AuthProvider';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {ENERGY} from '@/kit/ENERGY';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useSystemBack} from '@/kit/useSystemBack';
import {Shade} from './Shade';
import {createStory, reloadStories} from './stories';

interface Props {
  /** The framed photo, as a data URI. */
  image: string;
  onBack: () => void;
  onShared: () => void;
}

/** The story as others will see it, with a line of text if the member likes. */
export function StoryEditor({image, onBack, onShared}: Props) {
  const me = useMemberId();
  const {profile} = useAuth();
  const [caption, setCaption] = useState('');
  const [writing, setWriting] = useState(false);
  const [sharing, setSharing] = useState(false);
  const {top, bottom} = useSafeAreaInsets();
  const {width} = useWindowDimensions();
  const open = useRef(true);
  const onceInFront = useOnceInFront();
  useSystemBack(writing ? () => setWriting(false) : onBack);
  useEffect(
    () => () => {
      open.current = false;
    },
    [],
  );

  async function share() {
    if (!me) return;
    setSharing(true);
    const {url, error} = await uploadPostPhoto(me, image);
    const failure = url ? (await createStory(url, caption)).error : null;
    setSharing(false);
    if (!url) return showAlert('Yüklenemedi', error ?? 'Fotoğraf yüklenemedi.');
    if (failure) return showAlert('Paylaşılamadı', failure);
    await reloadStories(me);
    if (open.current) onceInFront(onShared);
  }
  return (
    <View style={[styles.page, {paddingTop: top}]}>
      <View style={[styles.stage, {height: (width * 16) / 9}]}>
        <Image source={image} contentFit="cover" style={StyleSheet.absoluteFill} />
        <Shade top height={110} />
        <View style={styles.bar}>
          <Pressable accessibilityRole="button" accessibilityLabel="Geri" hitSlop={12} onPress={onBack}>
            <Text style={styles.white}>
              <Ic name="chevron-back" size={28} />
            </Text>
          </Pressable>
          {!writing && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Yazı ekle"
              hitSlop={12}
              onPress={() => setWriting(true)}
            >
              <Text style={styles.write}>Aa</Text>
            </Pressable>
          )}
        </View>
        {writing ? (
          <CaptionField caption={caption} onChange={setCaption} onDone={() => setWriting(false)} />
        ) : (
          caption.trim() !== '' && (
            <Pressable
              accessibilityRole="button"
              accessibilityLabel="Yazıyı düzenle"
              style={styles.caption}
              onPress={() => setWriting(true)}
            >
              <Text style={styles.captionText}>{caption.trim()}</Text>
            </Pressable>
          )
        )}
      </View>
      <View style={[styles.share, {paddingBottom: bottom + 10}]}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Hikâyende paylaş"
          disabled={sharing}
          style={styles.pill}
          onPress={share}
        >
          <MemberPhoto name={(profile?.full_name || 'Sen').charAt(0)} url={profile?.avatar_url ?? null} size={30} />
          <Text style={styles.pillText}>Hikâyen</Text>
        </Pressable>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="Paylaş"
          accessibilityState={{busy: sharing, disabled: sharing}}
          disabled={sharing}
          style={styles.send}
          onPress={share}
        >
          {sharing ? (
            <ActivityIndicator color="#0C1014" />
          ) : (
            <Text>
              <Ic name="arrow-forward" size={24} />
            </Text>
          )}
        </Pressable>
      </View>
    </View>
  );
}

function CaptionField({
  caption,
  onChange,
  onDone,
}: {
  caption: string;
  onChange: (text: string) => void;
  onDone: () => void;
}) {
  const field = useRef<TextInput>(null);
  useEffect(() => {
    const timer = setTimeout(() => field.current?.focus(), 50);
    return () => clearTimeout(timer);
  }, []);
  return (
    <View style={styles.writing}>
      <Pressable accessibilityRole="button" hitSlop={12} style={styles.done} onPress={onDone}>
        <Text style={styles.write}>Bitti</Text>
      </Pressable>
      <TextInput
        ref={field}
        multiline
        value={caption}
        onChangeText={onChange}
        onBlur={onDone}
        maxLength={140}
        placeholder="Yaz…"
        accessibilityLabel="Hikâyenin yazısı"
        placeholderTextColor="rgba(255,255,255,0.6)"
        style={styles.field}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  stage: {
    width: '100%',
    maxHeight: '86%',
    flexShrink: 1,
    overflow: 'hidden',
    borderRadius: 22,
    backgroundColor: '#16181D',
  },
  bar: {flexDirection: 'row', justifyContent: 'space-between', padding: 16},
  white: {color: '#FFFFFF'},
  write: {fontFamily: Font.bold, fontSize: 21, color: '#FFFFFF'},
  caption: {position: 'absolute', top: '42%', left: 20, right: 20, alignItems: 'center'},
  captionText: {
    overflow: 'hidden',
    paddingHorizontal: 16,
    paddingVertical: 9,
    borderRadius: 14,
    textAlign: 'center',
    fontFamily: Font.bold,
    fontSize: 22,
    lineHeight: 29,
    color: '#FFFFFF',
    backgroundColor: 'rgba(0,0,0,0.48)',
  },
  writing: {...StyleSheet.absoluteFill, justifyContent: 'center', padding: 20, backgroundColor: 'rgba(0,0,0,0.55)'},
  done: {position: 'absolute', top: 16, right: 16},
  field: {
    minHeight: 120,
    textAlign: 'center',
    textAlignVertical: 'center',
    fontFamily: Font.bold,
    fontSize: 24,
    lineHeight: 31,
    color: '#FFFFFF',
    outlineWidth: 0,
  },
  share: {flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', padding: 14},
  pill: {
    height: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: 9,
    paddingRight: 20,
    borderRadius: 24,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  pillText: {fontFamily: Font.bold, fontSize: 15, color: '#FFFFFF'},
  send: {
    width: 52,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: ENERGY.neon,
  },
});
