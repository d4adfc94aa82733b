import type {CSSProperties} from 'react';
import type {FacePhotoProps} from './FacePhoto';

/** A browser's own picture: it takes far less work than the library's, and lists are full of faces. */
export const FacePhoto = ({address, onError}: FacePhotoProps) => (
  <img key={address} alt="" src={address} decoding="async" style={FACE} onError={onError} />
);

const FACE: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  borderRadius: '50%',
  objectFit: 'cover',
};
