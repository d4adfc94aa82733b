import type {ErrorBoundaryProps} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {Notice} from '@/kit/Notice';

/** In place of the whole app when a screen of it broke down. */
export function CrashScreen({retry}: ErrorBoundaryProps) {
  return (
    <View style={styles.page}>
      <Notice
        icon="warning-outline"
        title="Bir şeyler ters gitti"
        message="Bu sayfa gösterilemedi."
        actionLabel="Tekrar dene"
        onAction={retry}
      />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
