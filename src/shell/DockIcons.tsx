import {StyleSheet, View} from 'react-native';

export function PodiumIcon() {
  return (
    <View style={[styles.row, {width: 22, height: 20}]}>
      {[10, 16, 7].map(height => (
        <View key={height} style={[styles.bar, {height}]} />
      ))}
    </View>
  );
}

export function BustIcon() {
  return (
    <View style={styles.bust}>
      <View style={styles.head} />
      <View style={styles.shoulders} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'flex-end', justifyContent: 'center', gap: 2},
  bar: {width: 5, borderTopLeftRadius: 2, borderTopRightRadius: 2, backgroundColor: '#FFFFFF'},
  bust: {width: 20, height: 21, alignItems: 'center', justifyContent: 'flex-end', gap: 2},
  head: {width: 8, height: 8, borderRadius: 4, backgroundColor: '#FFFFFF'},
  shoulders: {width: 17, height: 9, borderTopLeftRadius: 9, borderTopRightRadius: 9, backgroundColor: '#FFFFFF'},
});
