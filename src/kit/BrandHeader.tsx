import {StyleSheet, View} from 'react-native';
import {BackButton, type BackProps} from './BackButton';
import {PeltoBrand} from './PeltoBrand';

interface Props extends BackProps {
  /** Over a photo. */
  disc?: boolean;
  /** False for the way back alone. */
  brand?: boolean;
}

/** The bar of a screen whose own large title follows: the way back, and the app's name, which leads to the feed. */
export const BrandHeader = ({brand = true, ...back}: Props) => (
  <View style={[styles.bar, back.disc && styles.withDisc]}>
    <BackButton {...back} />
    {brand && <PeltoBrand compact />}
  </View>
);

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingVertical: 8,
    paddingLeft: 8,
    paddingRight: 18,
  },
  // The chevron itself stands where it does without one.
  withDisc: {paddingLeft: 14},
});
