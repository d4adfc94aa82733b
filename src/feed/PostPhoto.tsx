import {Image} from 'expo-image';
import {useEffect, useState} from 'react';
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native';
import {knownShape, measurePhoto} from './photoShape';

interface Props {
  uri: string;
  /** Corners or margins; the height follows from the photo. */
  style?: StyleProp<ViewStyle>;
}

/** A post's photo over the full width, as high as its shape asks for. One of unknown shape has a square until it is measured. */
export function PostPhoto({uri, style}: Props) {
  const [measured, setMeasured] = useState<{uri: string; shape: number} | null>(null);
  useEffect(() => {
    if (knownShape(uri)) return;
    let left = false;
    measurePhoto(uri).then(shape => !left && shape && setMeasured({uri, shape}));
    return () => {
      left = true;
    };
  }, [uri]);
  const aspectRatio = (measured?.uri === uri ? measured.shape : knownShape(uri)) ?? 1;
  return (
    <View style={[styles.box, style, {aspectRatio}]}>
      <Image source={uri} contentFit="contain" transition={150} recyclingKey={uri} style={StyleSheet.absoluteFill} />
    </View>
  );
}

const styles = StyleSheet.create({box: {width: '100%', overflow: 'hidden', backgroundColor: '#000000'}});
