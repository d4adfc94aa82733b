import {Image} from 'expo-image';
import {type ReactNode, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {pickFullPhoto} from '@/account/photos';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import type {PickedPhoto} from '@/kit/cropToJpeg';
import {Ic} from '@/kit/Ic';
import {PhotoCropper} from '@/kit/PhotoCropper';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';

interface Props {
  /** A data URI. */
  picture: string | null;
  onChange: (picture: string | null) => void;
  /** Width over height. */
  aspect: number;
  chooseLabel: string;
  changeLabel: string;
  hint: string;
  cropTitle: string;
  /** What the card writes over the picture. */
  overlay?: ReactNode;
}

/** A picture that the operator fits into the frame of the card that shows it. */
export function PictureField({picture, onChange, aspect, hint, overlay, ...labels}: Props) {
  const [picked, setPicked] = useState<PickedPhoto | null>(null);
  async function choose() {
    const photo = await pickFullPhoto().catch(() => showAlert('Fotoğraf', 'Fotoğraf açılamadı.'));
    if (photo) setPicked(photo);
  }
  return (
    <View style={styles.field}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={picture ? labels.changeLabel : labels.chooseLabel}
        onPress={choose}
        style={[styles.box, picture !== null && [styles.chosen, {aspectRatio: aspect}]]}
      >
        {picture ? (
          <Image source={picture} style={StyleSheet.absoluteFill} contentFit="cover" />
        ) : (
          <Text style={styles.empty}>
            <Ic name="image-outline" size={22} />
            {`\n${labels.chooseLabel}`}
          </Text>
        )}
      </Pressable>
      {picture ? (
        <View style={styles.actions}>
          <AdminButton kind="outline" icon="images-outline" label="Değiştir" onPress={choose} />
          <AdminButton kind="danger" icon="close" label="Kaldır" onPress={() => onChange(null)} />
        </View>
      ) : (
        <Text style={[adminStyles.muted, styles.actions]}>{hint}</Text>
      )}
      <PhotoCropper
        photo={picked}
        aspect={aspect}
        outWidth={1200}
        title={labels.cropTitle}
        overlay={overlay}
        onCancel={() => setPicked(null)}
        onDone={cropped => {
          onChange(cropped);
          setPicked(null);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: {flexDirection: 'row', alignItems: 'center', gap: 12},
  box: {
    width: '46%',
    minHeight: 96,
    padding: 8,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 14,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: A.accent,
    backgroundColor: A.card2,
  },
  chosen: {minHeight: 0, padding: 0, borderStyle: 'solid', borderColor: A.line},
  empty: {...adminStyles.muted, textAlign: 'center'},
  actions: {flex: 1, gap: 8},
});
