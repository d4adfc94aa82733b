import {Redirect} from 'expo-router';
import {StatusBar} from 'expo-status-bar';
import {useEffect, useState} from 'react';
import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {photoFromUri, pickFullPhoto, storyImageFrom, takeFullPhoto} from '@/account/photos';
import type {PickedPhoto} from '@/kit/cropToJpeg';
import {ENERGY} from '@/kit/ENERGY';
import {goBack} from '@/kit/goBack';
import {showAlert} from '@/kit/showAlert';
import {cameraAvailable} from './cameraAvailable';
import {fileOf, type RecentPhoto, recentPhotos} from './recentPhotos';
import {StoryCamera} from './StoryCamera';
import {StoryEditor} from './StoryEditor';
import {StoryPicker} from './StoryPicker';
import {STORIES_ENABLED} from './stories';

const close = () => goBack('/');

/** Where a member takes or picks a photo and shares it as a story. */
export function NewStoryGate() {
  return STORIES_ENABLED ? <NewStory /> : <Redirect href="/" />;
}

function NewStory() {
  const [inCamera, setInCamera] = useState(cameraAvailable);
  const [recent, setRecent] = useState<{photos: RecentPhoto[]; refused: boolean}>();
  const [image, setImage] = useState<string | null>(null);
  const [preparing, setPreparing] = useState(false);
  useEffect(() => {
    let open = true;
    recentPhotos()
      .catch(() => ({photos: [], refused: false}))
      .then(found => open && setRecent(found));
    return () => {
      open = false;
    };
  }, []);

  async function prepare(pick: () => Promise<PickedPhoto | null>) {
    setPreparing(true);
    try {
      const photo = await pick();
      const framed = photo && (await storyImageFrom(photo));
      if (framed) setImage(framed);
    } catch {
      showAlert('Açılamadı', 'Fotoğraf hazırlanamadı, başka bir fotoğraf dene.');
    }
    setPreparing(false);
  }
  async function takeWithSystem() {
    const {photo, denied} = await takeFullPhoto();
    if (denied) showAlert('Kamera izni gerekli', 'Ayarlar > PELTO Tenis > Kamera iznini aç.');
    return photo;
  }

  if (image) return <StoryEditor image={image} onBack={() => setImage(null)} onShared={close} />;
  return (
    <View style={styles.page}>
      <StatusBar style="light" />
      {inCamera ? (
        <StoryCamera
          galleryThumb={recent?.photos[0]?.uri}
          onCapture={({uri}) => prepare(() => photoFromUri(uri))}
          onGallery={() => setInCamera(false)}
          onClose={close}
        />
      ) : (
        <StoryPicker
          recent={recent}
          onCamera={() => (cameraAvailable ? setInCamera(true) : prepare(takeWithSystem))}
          onGallery={() => prepare(pickFullPhoto)}
          onPick={photo => prepare(async () => photoFromUri(await fileOf(photo)))}
          onClose={close}
        />
      )}
      {preparing && (
        <View style={styles.preparing}>
          <ActivityIndicator size="large" color={ENERGY.neon} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: '#000000'},
  preparing: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.55)',
  },
});
