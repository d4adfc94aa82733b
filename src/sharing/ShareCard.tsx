import type {CardBackground} from './courtBackgrounds';
import {COURT_BACKGROUNDS} from './courtBackgrounds';
import {PhotoCard} from './PhotoCard';
import {SquareCard} from './SquareCard';
import {StoryCard} from './StoryCard';
import type {ShareCardData, ShareCardShape} from './shareCardData';

interface Props {
  data: ShareCardData;
  shape: ShareCardShape;
  /** For the photo card only; the first court when none is given. */
  background?: CardBackground;
}

/** A match as a picture, in the size of `CARD_WIDTH` and `CARD_HEIGHTS`. */
export function ShareCard({data, shape, background = COURT_BACKGROUNDS[0]}: Props) {
  if (shape === 'story') return <StoryCard data={data} />;
  if (shape === 'square') return <SquareCard data={data} />;
  return <PhotoCard data={data} background={background as CardBackground} />;
}
