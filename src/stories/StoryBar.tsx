import {router} from 'expo-router';
import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useFocusReload} from '@/kit/useFocusReload';
import {StoryBubble} from './StoryBubble';
import {STORIES_ENABLED, useStories} from './stories';
import {allSeen} from './storyGroups';

/** At the top of the home tab: the member's own story, and everybody else's that can be watched now. */
export const StoryBar = STORIES_ENABLED ? LiveStoryBar : StoriesSoon;

function LiveStoryBar() {
  const me = useMemberId();
  const {data: groups = [], refetch} = useStories();
  useFocusReload(refetch);
  const own = groups.find(({mine}) => mine);

  function share() {
    if (!me) return router.push('/auth');
    showAlert('Paylaş', 'Ne paylaşmak istersin?', [
      {text: 'Gönderi', onPress: () => router.push('/new-post')},
      {text: 'Hikâye', onPress: () => router.push('/story/new')},
      {text: 'Vazgeç', style: 'cancel'},
    ]);
  }
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      <OwnBubble
        ring={own ? 'new' : null}
        label={own ? 'Hikâyeni gör' : 'Hikâye ekle'}
        onPress={() => router.push(own ? `/story/${own.authorId}` : me ? '/story/new' : '/auth')}
        add={<AddButton label="Gönderi ya da hikâye paylaş" onPress={share} />}
      />
      {groups
        .filter(({mine}) => !mine)
        .map(group => {
          const seen = allSeen(group);
          return (
            <Pressable
              key={group.authorId}
              accessibilityRole="button"
              accessibilityLabel={`${group.name} hikâyesi${seen ? ', görüldü' : ''}`}
              style={styles.item}
              onPress={() => router.push(`/story/${group.authorId}`)}
            >
              <StoryBubble name={group.name} avatar={group.avatar} ring={seen ? 'seen' : 'new'} />
              <Text numberOfLines={1} style={[styles.name, seen && styles.dim]}>
                {group.name.split(' ')[0]}
              </Text>
            </Pressable>
          );
        })}
    </ScrollView>
  );
}

interface OwnBubbleProps {
  ring: 'new' | 'seen' | null;
  label: string;
  onPress?: () => void;
  add: ReactNode;
}

function OwnBubble({ring, label, onPress, add}: OwnBubbleProps) {
  const {profile} = useAuth();
  return (
    <View style={styles.item}>
      <Pressable accessibilityRole="button" accessibilityLabel={label} disabled={!onPress} onPress={onPress}>
        <View style={!onPress && styles.dim}>
          <StoryBubble name={profile?.full_name || 'Sen'} avatar={profile?.avatar_url ?? null} ring={ring} />
        </View>
        <Text numberOfLines={1} style={[styles.name, !onPress && styles.dim]}>
          Hikâyen
        </Text>
      </Pressable>
      {add}
    </View>
  );
}

const AddButton = ({label, onPress}: {label: string; onPress: () => void}) => (
  <Pressable accessibilityRole="button" accessibilityLabel={label} hitSlop={8} style={styles.add} onPress={onPress}>
    <Text style={styles.addIcon}>
      <Ic name="add" size={16} />
    </Text>
  </Pressable>
);

/** In place of the bar while stories are switched off. */
function StoriesSoon() {
  const {profile} = useAuth();
  const post = () => router.push(profile ? '/new-post' : '/auth');
  return (
    <View accessibilityLabel="Hikâyeler çok yakında" style={[styles.row, styles.soon]}>
      <OwnBubble ring="seen" label="Hikâyen" add={<AddButton label="Gönderi paylaş" onPress={post} />} />
      <View style={styles.card}>
        <Text style={styles.badge}>YAKINDA</Text>
        <Text style={styles.title}>Hikâyeler geliyor</Text>
        <Text style={styles.text}>Maç anlarını 24 saatlik hikâye olarak paylaşabileceksin</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {gap: 10, paddingHorizontal: 16, paddingVertical: 8},
  item: {width: 76, alignItems: 'center'},
  name: {maxWidth: 76, marginTop: 5, textAlign: 'center', fontFamily: Font.medium, fontSize: 12, color: color.text},
  dim: {opacity: 0.55},
  add: {
    position: 'absolute',
    top: 48,
    right: 2,
    width: 26,
    height: 26,
    borderRadius: 13,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: color.page,
    backgroundColor: color.accent,
  },
  addIcon: {color: color.onAccent},
  soon: {flexDirection: 'row', alignItems: 'center'},
  card: {flex: 1, gap: 3, padding: 14, borderRadius: 18, backgroundColor: color.card},
  badge: {fontFamily: Font.extrabold, fontSize: 10, letterSpacing: 1.2, color: color.accent},
  title: {fontFamily: Font.bold, fontSize: 16, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.soft},
});
