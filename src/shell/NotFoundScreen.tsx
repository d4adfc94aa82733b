import {StyleSheet, View} from 'react-native';
import {color} from '@/kit/color';
import {Notice} from '@/kit/Notice';
import {openTab} from '@/kit/openTab';

/** Where a link ends that names no screen of the app. */
export function NotFoundScreen() {
  return (
    <View style={styles.page}>
      <Notice
        icon="compass-outline"
        title="Bu sayfa bulunamadı"
        message="Bağlantı eksik ya da eskimiş olabilir."
        actionLabel="Ana sayfaya git"
        onAction={() => openTab('/')}
      />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
