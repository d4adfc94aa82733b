import {StyleSheet, View} from 'react-native';
import {color} from './color';
import {goBack} from './goBack';
import {Notice} from './Notice';

/** Stands in for every screen that is yet to come. */
export function ComingSoonScreen() {
  return (
    <View style={styles.page}>
      <Notice
        icon="tennisball-outline"
        title="Yakında"
        message="Bu bölüm üzerinde çalışıyoruz."
        actionLabel="Geri dön"
        onAction={goBack}
      />
    </View>
  );
}

const styles = StyleSheet.create({page: {flex: 1, backgroundColor: color.page}});
