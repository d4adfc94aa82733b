import {router} from 'expo-router';
import {useState} from 'react';
import {FlatList, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {Ic, type IconName} from '@/kit/Ic';
import {Loading} from '@/kit/Loading';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Notice} from '@/kit/Notice';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {useAsOf} from '@/kit/useNow';
import {type StoryViewer, useStoryViewers} from './stories';
import {type Story, storyAge} from './storyGroups';

/** Leads to who has seen the member's own story. */
export function OwnStoryFooter({story, onPause}: {story: Story; onPause: (paused: boolean) => void}) {
  const [open, setOpen] = useState(false);
  const {bottom} = useSafeAreaInsets();
  const {height} = useWindowDimensions();
  const {data: viewers, isLoading} = useStoryViewers(open ? story.id : null);
  const age = useAsOf(now => storyAge(story.createdAt, now));
  function show(shown: boolean) {
    setOpen(shown);
    onPause(shown);
  }
  function visit(id: string) {
    show(false);
    router.push(`/player/${id}`);
  }
  return (
    <>
      <Pressable accessibilityRole="button" style={styles.button} onPress={() => show(true)}>
        <Text style={styles.buttonText}>
          <Ic name="eye-outline" size={19} />
          {'  Görüntüleyenler'}
        </Text>
        <Text style={styles.buttonText}>
          <Ic name="chevron-up" size={18} />
        </Text>
      </Pressable>
      <Sheet visible={open} maxHeight="78%" onClose={() => show(false)}>
        <GlassSheet
          title="Hikâyeni görenler"
          subtitle={`${age} önce paylaşıldı`}
          icon={<Ic name="eye" size={20} />}
          bottomInset={bottom}
          style={[styles.sheet, {minHeight: height * 0.48}]}
        >
          <View style={styles.figures}>
            <Figure icon="eye" count={viewers?.length ?? 0} label="görüntüleme" />
            <Figure icon="heart" count={viewers?.filter(({liked}) => liked).length ?? 0} label="beğeni" red />
          </View>
          {isLoading ? (
            <Loading />
          ) : (
            <FlatList
              data={viewers}
              keyExtractor={({viewer_id}) => viewer_id}
              renderItem={({item}) => <ViewerRow viewer={item} onPress={visit} />}
              ListEmptyComponent={
                <Notice
                  icon="eye-off-outline"
                  title="Henüz kimse görmedi"
                  message="Görenler burada sırayla listelenir; beğenenler en üstte."
                />
              }
            />
          )}
        </GlassSheet>
      </Sheet>
    </>
  );
}

function Figure({icon, count, label, red}: {icon: IconName; count: number; label: string; red?: boolean}) {
  return (
    <View style={[styles.figure, red && styles.red]}>
      <Text style={styles.count}>{count}</Text>
      <Text style={styles.label}>
        <Ic name={icon} size={13} /> {label}
      </Text>
    </View>
  );
}

function ViewerRow({viewer, onPress}: {viewer: StoryViewer; onPress: (id: string) => void}) {
  const name = viewer.full_name || 'Oyuncu';
  const age = useAsOf(now => storyAge(viewer.viewed_at, now));
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.row, viewer.liked && styles.red, pressed && styles.pressed]}
      onPress={() => onPress(viewer.viewer_id)}
    >
      <MemberPhoto name={name} url={viewer.avatar_url} size={40} />
      <View style={styles.copy}>
        <Text numberOfLines={1} style={styles.name}>
          {name}
        </Text>
        <Text style={styles.label}>{age} önce</Text>
      </View>
      {viewer.liked && (
        <Text style={styles.heart}>
          <Ic name="heart" size={18} />
        </Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 18, paddingVertical: 16},
  buttonText: {fontFamily: Font.semibold, fontSize: 15, color: '#FFFFFF'},
  sheet: {maxHeight: '100%'},
  figures: {flexDirection: 'row', gap: 10},
  figure: {flex: 1, gap: 2, padding: 14, borderRadius: 18, backgroundColor: 'rgba(255,255,255,0.07)'},
  red: {backgroundColor: 'rgba(255,59,92,0.14)'},
  count: {fontFamily: Font.displayBlack, fontSize: 26, lineHeight: 31, color: '#FFFFFF'},
  label: {fontFamily: Font.medium, fontSize: 13, color: 'rgba(255,255,255,0.7)'},
  row: {flexDirection: 'row', alignItems: 'center', gap: 12, marginBottom: 8, padding: 10, borderRadius: 16},
  pressed: {opacity: 0.7},
  copy: {flex: 1, gap: 2},
  name: {fontFamily: Font.bold, fontSize: 15, color: '#FFFFFF'},
  heart: {color: '#FF3B5C'},
});
