import {ActivityIndicator, StyleSheet, View} from 'react-native';
import {color} from './color';

/** The first state of a screen or list, until its data is here. */
export function Loading() {
  return (
    <View style={styles.page} role="status" aria-label="Yükleniyor">
      <ActivityIndicator size="large" color={color.accent} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flexGrow: 1, minHeight: 160, alignItems: 'center', justifyContent: 'center'},
});
