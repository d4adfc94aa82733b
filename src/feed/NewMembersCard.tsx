import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {useSmallPhone} from '@/kit/useSmallPhone';
import type {CommunityFeed} from './communityFeed';
import {NewMembersSheet} from './NewMembersSheet';
import {joinedTitle, SAMPLE_WEEK_JOINS, sampleJoins} from './newMembers';
import {WavingHand} from './WavingHand';

interface Props extends Omit<CommunityFeed, 'memberCounts'> {
  /** All members. */
  total: number;
}

/** Who joined last, and the way to greet them. */
export function NewMembersCard({isLive, loading, joins, weekJoins, total}: Props) {
  const [open, setOpen] = useState(false);
  const faces = useSmallPhone() ? 2 : 4;
  const members = isLive ? joins : sampleJoins;
  const week = isLive ? weekJoins : SAMPLE_WEEK_JOINS;
  if (!members.length) return loading && <View style={[styles.card, styles.coming]} />;
  return (
    <View style={styles.card}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`Bu hafta ${week} yeni oyuncu katıldı, listeyi aç`}
        style={styles.main}
        onPress={() => setOpen(true)}
      >
        <View style={styles.faces}>
          {members.slice(0, faces).map(({id, full_name, avatar_url}, place) => (
            <MemberPhoto
              key={id}
              name={full_name}
              url={avatar_url}
              size={30}
              style={[styles.face, {zIndex: 4 - place}, place > 0 && styles.overlapping]}
            />
          ))}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={1} style={styles.title}>
            {joinedTitle(members, week)}
          </Text>
          <Text numberOfLines={1} style={styles.text}>
            bu hafta PELTO'ya katıldı
          </Text>
        </View>
      </Pressable>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Yeni oyunculara hoş geldin de"
        hitSlop={6}
        style={({pressed}) => [styles.greet, pressed && styles.pressed]}
        onPress={() => setOpen(true)}
      >
        <WavingHand />
        <Text style={styles.greetText}>Hoş geldin de</Text>
      </Pressable>
      <NewMembersSheet
        open={open}
        isLive={isLive}
        members={members}
        summary={{week, total}}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 12,
    padding: 12,
    borderRadius: 22,
    backgroundColor: color.card,
  },
  /** Keeps its place, so that nothing moves under the member's finger. */
  coming: {height: 62},
  main: {flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 8},
  faces: {flexDirection: 'row'},
  face: {outlineWidth: 2, outlineStyle: 'solid', outlineColor: color.card},
  overlapping: {marginLeft: -15},
  texts: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.bold, fontSize: 15, lineHeight: 20, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 11.5, letterSpacing: -0.2, lineHeight: 16, color: color.faint},
  greet: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 36,
    paddingHorizontal: 9,
    borderRadius: 18,
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  pressed: {opacity: 0.7},
  greetText: {fontFamily: Font.bold, fontSize: 13.5, color: color.accent},
});
