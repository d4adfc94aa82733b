import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useMembers} from '@/matches/useMembers';
import {openMember} from './openMember';

/** The members tagged in a post, without those whom a block hides. */
export function PostTags({ids, myId}: {ids: string[]; myId: string | null}) {
  const {members} = useMembers(ids);
  return (
    <View style={styles.tags}>
      <Text style={styles.icon}>
        <Ic name="people" size={15} />
      </Text>
      {members.map(({id, name}) => (
        <Pressable key={id} accessibilityRole="link" hitSlop={4} onPress={() => openMember(id, myId)}>
          <Text style={styles.name}>{name}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  tags: {flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 10, rowGap: 4},
  icon: {color: color.faint},
  name: {fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: color.accent},
});
