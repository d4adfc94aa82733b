import {router} from 'expo-router';
import {ScrollView, StyleSheet, Text} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {ChatPlayer} from './matchChat';

/** Who is in a match chat. A tap on another player opens their page. */
export function MatchChatPlayers({players, me}: {players: ChatPlayer[]; me: string | null}) {
  if (!players.length) return null;
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={styles.strip}
      contentContainerStyle={styles.content}
    >
      {players.map(({id, full_name, avatar_url}) => {
        const name = full_name ?? 'Oyuncu';
        return (
          <Pressable
            key={id}
            accessibilityRole="button"
            accessibilityLabel={name}
            disabled={id === me}
            style={styles.player}
            onPress={() => router.push(`/player/${id}`)}
          >
            <MemberPhoto name={name} url={avatar_url} size={30} />
            <Text numberOfLines={1} style={styles.name}>
              {id === me ? 'Sen' : name.split(' ')[0]}
            </Text>
          </Pressable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  strip: {flexGrow: 0, backgroundColor: color.card},
  content: {gap: 14, paddingHorizontal: 16, paddingBottom: 8},
  player: {maxWidth: 76, alignItems: 'center', gap: 3},
  name: {fontFamily: Font.medium, fontSize: 11.5, color: color.soft},
});
