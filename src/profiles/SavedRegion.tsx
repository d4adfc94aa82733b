import {ChoiceRow} from '@/kit/ChoiceRow';
import type {IconName} from '@/kit/Ic';
import {useMatches} from '@/matches/MatchesProvider';
import {type PlayerRegion, sameRegion} from '@/matches/playerRegions';

interface Props {
  region: PlayerRegion;
  /** Marks the active one. */
  tag: string;
  /** Of the button that removes it; absent where the region has to stay. */
  removeIcon?: IconName;
  onPress: () => void;
}

/** One of the districts where the member plays, to choose or to remove. */
export function SavedRegion({region, tag, removeIcon, onPress}: Props) {
  const {activePlayerRegion, removePlayerRegion} = useMatches();
  return (
    <ChoiceRow
      title={region.district}
      detail={region.city}
      chosen={sameRegion(region, activePlayerRegion)}
      tag={tag}
      onPress={onPress}
      remove={
        removeIcon && {
          icon: removeIcon,
          label: `${region.district} semtini kaldır`,
          onPress: () => removePlayerRegion(region),
        }
      }
    />
  );
}
