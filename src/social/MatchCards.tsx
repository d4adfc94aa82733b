import {StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {locative} from '@/kit/locative';
import {openTab} from '@/kit/openTab';
import {Pressable} from '@/kit/Pressable';
import {space} from '@/kit/space';
import {useNow} from '@/kit/useNow';
import {useMatches} from '@/matches/MatchesProvider';
import {usePendingResults} from './badges';

/** What waits for the member on the matches tab. */
export function MatchCards() {
  const pending = usePendingResults();
  const nearby = useOpenListingsNearby();
  const district = useMatches(state => state.activePlayerRegion)?.district;
  if (!pending && !nearby) return null;
  return (
    <View style={styles.cards}>
      {pending > 0 && (
        <MatchCard
          icon="time"
          title={`${pending} maç sonucu onayını bekliyor`}
          text="Onaylayınca puanlar güncellenir"
        />
      )}
      {nearby > 0 && (
        <MatchCard
          icon="tennisball"
          title={`${district ? locative(district) : 'Bölgende'} ${nearby} açık ilan`}
          text="Katıl, rakibinle maçını ayarla"
        />
      )}
    </View>
  );
}

function useOpenListingsNearby(): number {
  const me = useMemberId();
  const {isHidden} = useBlocks();
  const region = useMatches(state => state.activePlayerRegion);
  const posts = useMatches(state => state.server.posts);
  const now = useNow();
  return posts.filter(
    post =>
      me &&
      post.owner_id !== me &&
      post.status === 'open' &&
      !post.roster_confirmed_at &&
      Date.parse(post.expires_at) > now &&
      !isHidden(post.owner_id) &&
      (!region || (post.city === region.city && post.district === region.district)),
  ).length;
}

function MatchCard({icon, title, text}: {icon: IconName; title: string; text: string}) {
  return (
    <Pressable accessibilityRole="button" style={styles.card} onPress={() => openTab('/matches')}>
      <View style={styles.disc}>
        <Text style={styles.discIcon}>
          <Ic name={icon} size={20} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text style={styles.cardTitle}>{title}</Text>
        <Text style={styles.cardText}>{text}</Text>
      </View>
      <Text style={styles.forward}>
        <Ic name="chevron-forward" size={18} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cards: {gap: space.sm, paddingHorizontal: space.lg, paddingBottom: space.md},
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    borderRadius: 20,
    backgroundColor: color.card,
  },
  disc: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.accent,
  },
  discIcon: {color: color.onAccent},
  copy: {flex: 1, minWidth: 0},
  cardTitle: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  cardText: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 18, color: color.soft},
  forward: {color: color.faint},
});
