import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';

/** How far a member moved in this ranking within a week. */
export function RankMove({change}: {change: number}) {
  const places = Math.abs(change) >= 1 ? Math.min(99, Math.round(Math.abs(change))) : '';
  const rose = change > 0;
  return (
    <Text
      accessibilityLabel={`${places ? `${places} sıra` : 'puanı'} ${rose ? 'yükseldi' : 'düştü'}`}
      style={[styles.move, {color: rose ? '#4ADE80' : '#FF5A6E'}]}
    >
      <Ic name={rose ? 'caret-up' : 'caret-down'} size={9} />
      {places}
    </Text>
  );
}

const styles = StyleSheet.create({move: {fontFamily: Font.bold, fontSize: 12}});
