import {StyleSheet, View} from 'react-native';
import {ComingSoon} from './ComingSoon';
import {color} from './color';
import {goBack} from './goBack';

/** Stands in for every screen that is yet to come. */
export function ComingSoonScreen() {
  return (
    <View style={styles.page}>
      <ComingSoon onBack={goBack} />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
