import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {Pressable} from './Pressable';

/** Stands in for every screen that is yet to come. */
export function ComingSoonScreen() {
  return (
    <View style={styles.page}>
      <Text style={styles.title}>Yakında</Text>
      <Text style={styles.text}>Bu bölüm üzerinde çalışıyoruz.</Text>
      {router.canGoBack() && (
        <Pressable accessibilityRole="button" style={styles.button} onPress={() => router.back()}>
          <Text style={styles.buttonText}>Geri dön</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 8, padding: 32, backgroundColor: '#0C1014'},
  title: {fontFamily: 'LeagueSpartan_800ExtraBold', fontSize: 34, color: '#FFFFFF'},
  text: {fontFamily: 'Outfit_400Regular', fontSize: 16, color: 'rgba(255,255,255,0.7)', textAlign: 'center'},
  button: {marginTop: 20, paddingVertical: 12, paddingHorizontal: 24, borderRadius: 24, backgroundColor: '#DDF400'},
  buttonText: {fontFamily: 'Outfit_700Bold', fontSize: 15, color: '#16181D'},
});
