import {Image} from 'expo-image';
import {StyleSheet} from 'react-native';

export interface FacePhotoProps {
  address: string;
  size: number;
  onError: () => void;
}

/** The photo alone, round, over what stands in its place until it is there. */
export const FacePhoto = ({address, size, onError}: FacePhotoProps) => (
  <Image
    source={address}
    style={[StyleSheet.absoluteFill, {borderRadius: size / 2}]}
    transition={120}
    recyclingKey={address}
    onError={onError}
  />
);
