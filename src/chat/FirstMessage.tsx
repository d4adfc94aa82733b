import {ScrollView, StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';

const STARTS = ['Merhaba, maç yapalım mı?', 'Bu hafta müsait misin?', 'Kort ayarlayabilirim 🎾'];

/** An empty chat, with a few ways to begin. The chosen one can still be changed. */
export function FirstMessage({name, onChoose}: {name: string; onChoose: (text: string) => void}) {
  return (
    <ScrollView contentContainerStyle={styles.block} keyboardShouldPersistTaps="handled">
      <Text role="heading" style={styles.title}>{`${name} ile sohbet başlat`}</Text>
      <Text style={styles.text}>Maç ayarlamak için ilk mesajı gönder.</Text>
      {STARTS.map(start => (
        <Pressable
          key={start}
          accessibilityRole="button"
          style={({pressed}) => [styles.start, pressed && styles.pressed]}
          onPress={() => onChoose(start)}
        >
          <Text style={styles.startText}>{start}</Text>
        </Pressable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  block: {flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 10, padding: 32},
  title: {fontFamily: Font.bold, fontSize: 18, lineHeight: 24, color: color.text, textAlign: 'center'},
  text: {
    fontFamily: Font.regular,
    fontSize: 15,
    lineHeight: 21,
    color: color.soft,
    textAlign: 'center',
    marginBottom: 10,
  },
  start: {
    minHeight: 44,
    justifyContent: 'center',
    paddingHorizontal: 18,
    paddingVertical: 8,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  pressed: {backgroundColor: color.raised},
  startText: {fontFamily: Font.semibold, fontSize: 14.5, color: color.text},
});
