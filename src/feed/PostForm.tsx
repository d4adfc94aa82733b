import {useEffect, useEffectEvent, useState} from 'react';
import {Platform, StyleSheet, Text, TextInput, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {lostPostPhoto, pickPostPhoto, takePostPhoto} from '@/account/photos';
import {useMemberId} from '@/account/useMemberId';
import {CloseButton} from '@/kit/CloseButton';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {goBack} from '@/kit/goBack';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {showAlert} from '@/kit/showAlert';
import {useLeftBehind} from '@/kit/useLeftBehind';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {FormRow} from './FormRow';
import {createFeedPost, LONGEST_POST, updateFeedPost} from './feedPosts';
import {PostFormHeader} from './PostFormHeader';
import {PostPhoto} from './PostPhoto';
import type {FeedPost} from './readFeed';
import {TagPicker} from './TagPicker';

interface Props {
  /** The member's own post to change; without one the form writes a new one. */
  post?: FeedPost;
  /** Opens the camera at once, unless it has left a photo. */
  camera?: boolean;
}

const CAMERA_DELAY_MS = 350;

export function PostForm({post, camera = false}: Props) {
  const {profile} = useAuth();
  const me = useMemberId();
  const onceInFront = useOnceInFront();
  const {found, isOpen, leave} = useLeftBehind<{text: string; photo: string | null; tags: string[]}>(
    `post ${post?.id} ${me}`,
  );
  const [text, setText] = useState(found?.text ?? post?.body ?? '');
  const [photo, setPhoto] = useState(found?.photo ?? null);
  const [picking, setPicking] = useState(false); // from the tap until the photo is ready, so that no post leaves without it
  const [tags, setTags] = useState(found?.tags ?? post?.tagged_ids ?? []);
  const [saving, setSaving] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const shownPhoto = post ? post.image_url : photo;

  function startPicking() {
    setError(null);
    setPicking(true);
  }
  async function pickPhoto() {
    startPicking();
    try {
      setPhoto(await pickPostPhoto());
    } catch {
      setError('Fotoğraf seçilemedi.');
    }
    setPicking(false);
  }
  async function takePhoto() {
    startPicking();
    try {
      const taken = await takePostPhoto(me);
      setPhoto(taken.photo);
      if (taken.denied) {
        setError('Kamera izni verilmedi. Ayarlar → PELTO Tenis → Kamera bölümünden açabilirsin.');
      }
    } catch {
      setError('Kamera açılamadı.');
    }
    setPicking(false);
  }
  const begin = useEffectEvent(async () => {
    const lost = post ? null : await lostPostPhoto(me).catch(() => null);
    if (lost) setPhoto(chosen => chosen ?? lost);
    else if (camera && Platform.OS !== 'web') takePhoto(); // a browser opens its file chooser at a tap only
  });
  useEffect(() => {
    const timer = setTimeout(() => begin(), CAMERA_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  async function save() {
    if (!me) {
      setError('Paylaşmak için giriş yapmalısın.');
      return;
    }
    setSaving(true);
    setError(null);
    const result = post
      ? await updateFeedPost(post.id, me, text, tags, Boolean(post.image_url))
      : await createFeedPost(me, text, photo, tags);
    if (!isOpen()) {
      if (result.error === null) return;
      leave({text, photo, tags});
      return showAlert('Gönderi', result.error);
    }
    setSaving(false);
    if (result.error) setError(result.error);
    else onceInFront(() => goBack());
  }

  return (
    <>
      <PostFormHeader
        editing={Boolean(post)}
        saving={saving}
        onSave={!picking && (text.trim() || shownPhoto) ? save : undefined}
      />
      <FormScroll message={error} style={styles.form}>
        <View style={styles.compose}>
          <MemberPhoto name={profile?.full_name ?? 'S'} url={profile?.avatar_url ?? null} size={42} />
          <View style={styles.field}>
            <TextInput
              autoFocus
              multiline
              accessibilityLabel="Gönderi metni"
              maxLength={LONGEST_POST}
              placeholder="Maçın nasıl geçti? Kortta neler oldu?"
              placeholderTextColor={color.faint}
              cursorColor={color.accent}
              selectionColor={color.accent}
              value={text}
              onChangeText={setText}
              style={styles.input}
            />
            <Text style={styles.counter}>{`${text.length}/${LONGEST_POST}`}</Text>
          </View>
        </View>
        {shownPhoto && (
          <View>
            <PostPhoto uri={shownPhoto} style={styles.photo} />
            {!post && (
              <View style={styles.remove}>
                <CloseButton label="Fotoğrafı kaldır" onPress={() => setPhoto(null)} />
              </View>
            )}
          </View>
        )}
        {picking && (
          <View style={styles.coming}>
            <Loading />
          </View>
        )}
        {!post && !photo && !picking && (
          <>
            <FormRow icon="camera-outline" label="Fotoğraf çek" onPress={takePhoto} />
            <FormRow icon="images-outline" label="Galeriden seç" onPress={pickPhoto} />
          </>
        )}
        <TagPicker ids={tags} onChange={setTags} />
        {error && (
          <Text role="alert" style={styles.error}>
            {error}
          </Text>
        )}
        <Text style={styles.hint}>
          Paylaşımların tüm PELTO oyuncularına görünür. Hakaret, reklam ve uygunsuz içerik kaldırılır.
        </Text>
      </FormScroll>
    </>
  );
}

const styles = StyleSheet.create({
  form: {gap: 12, padding: 16, paddingBottom: 40},
  compose: {flexDirection: 'row', gap: 12},
  field: {flex: 1, minWidth: 0},
  input: {
    minHeight: 116,
    paddingTop: 9,
    fontFamily: Font.regular,
    fontSize: 17.5,
    lineHeight: 25,
    color: color.text,
    textAlignVertical: 'top',
    outlineWidth: 0, // the caret shows the focus, in a browser too
    ...({fieldSizing: 'content'} as object), // a browser's field grows with its text as it does on a phone
  },
  counter: {fontFamily: Font.medium, fontSize: 12.5, textAlign: 'right', color: color.faint},
  photo: {borderRadius: 20},
  coming: {aspectRatio: 1, justifyContent: 'center'}, // the photo's room, so that nothing moves under the finger later
  remove: {position: 'absolute', top: 10, right: 10, borderRadius: 18, backgroundColor: 'rgba(12,16,20,0.7)'},
  error: {fontFamily: Font.semibold, fontSize: 14.5, lineHeight: 21, color: color.danger},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
});
