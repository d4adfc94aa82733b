import {router} from 'expo-router';
import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {Notice} from '@/kit/Notice';

/** Where a link ends that names no screen of the app. */
export function NotFoundScreen() {
  return (
    <View style={styles.page}>
      <Notice
        icon="compass-outline"
        title="Bu sayfa bulunamadı"
        message="Bağlantı eksik ya da eskimiş olabilir."
        actionLabel="Ana sayfaya git"
        onAction={() => router.replace('/')}
      />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
