import {useContext, useLayoutEffect, useRef} from 'react';
import {Image, type ImageStyle, type StyleProp} from 'react-native';
import {CardPictureLoads} from './PictureLoads';

interface Props {
  source: number | string;
  style: StyleProp<ImageStyle>;
}

/**
 * A photo on a card, cut to its frame. The system's own picture, since Android cannot draw the other kind into a file; it
 * comes without a fade, which a file would catch halfway.
 */
export function CardPicture({source, style}: Props) {
  const loads = useContext(CardPictureLoads);
  const end = useRef<(() => void) | undefined>(undefined);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another source is another load
  useLayoutEffect(() => {
    end.current = loads?.begin();
    return end.current;
  }, [loads, source]);
  return (
    <Image
      aria-hidden
      source={typeof source === 'string' ? {uri: source} : source}
      resizeMode="cover"
      fadeDuration={0}
      style={style}
      onLoad={() => end.current?.()}
      onError={() => end.current?.()}
    />
  );
}
