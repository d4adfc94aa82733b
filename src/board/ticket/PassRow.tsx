import {StyleSheet, Text, View} from 'react-native';
import type {BoardPerson} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';

const SHOWN = 6;
const PINK = '#FF7A8A';

interface Props {
  people: BoardPerson[];
  canPass: boolean;
  onPass: () => void;
}

/** Who cannot play, and the viewer's own word on it. */
export function PassRow({people, canPass, onPass}: Props) {
  if (!people.length && !canPass) return null;
  const passed = people.some(({me}) => me);
  return (
    <View style={styles.row}>
      <View style={styles.copy}>
        {people.length > 0 ? (
          <>
            <Text style={styles.title}>{`OYNAYAMAYANLAR · ${people.length}`}</Text>
            <View style={styles.faces}>
              {people.slice(0, SHOWN).map(({id, name, avatar, me}) => (
                <View key={id} style={styles.person}>
                  <MemberPhoto dark ink={PINK} name={name} url={avatar} size={22} style={styles.ring} />
                  <Text numberOfLines={1} style={styles.name}>
                    {me ? 'Sen' : name.split(' ')[0]}
                  </Text>
                </View>
              ))}
              {people.length > SHOWN && <Text style={styles.name}>{`+${people.length - SHOWN}`}</Text>}
            </View>
          </>
        ) : (
          <Text style={styles.question}>Bu maça gelemeyecek misin?</Text>
        )}
      </View>
      {canPass && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={passed ? 'Oynayamam geri al' : 'Oynayamam'}
          accessibilityState={{selected: passed}}
          hitSlop={4}
          style={({pressed}) => [styles.button, passed && styles.undo, pressed && styles.pressed]}
          onPress={onPass}
        >
          <Text style={[styles.buttonText, passed && styles.undoText]}>
            <Ic name={passed ? 'arrow-undo' : 'close-circle'} size={14} />
            {passed ? ' Geri al' : ' Oynayamam'}
          </Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  copy: {flex: 1, gap: 6},
  title: {fontFamily: Font.extrabold, fontSize: 10.5, letterSpacing: 0.6, color: PINK},
  faces: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 8},
  person: {flexDirection: 'row', alignItems: 'center', gap: 5},
  ring: {outlineWidth: 1.5, outlineColor: PINK, outlineStyle: 'solid'},
  name: {maxWidth: 80, fontFamily: Font.medium, fontSize: 12, lineHeight: 16, color: color.soft},
  question: {fontFamily: Font.medium, fontSize: 13, lineHeight: 18, color: color.faint},
  button: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: 13,
    borderRadius: 18,
    backgroundColor: 'rgba(255,122,138,0.14)',
  },
  undo: {backgroundColor: color.fill},
  pressed: {transform: [{scale: 0.96}]},
  buttonText: {fontFamily: Font.bold, fontSize: 12.5, color: PINK},
  undoText: {color: 'rgba(255,255,255,0.8)'},
});
