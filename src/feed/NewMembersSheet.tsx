import {router} from 'expo-router';
import {useState} from 'react';
import {FlatList, StyleSheet, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {GlassSheet} from '@/kit/GlassSheet';
import {grouped} from '@/kit/grouped';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {showAlert} from '@/kit/showAlert';
import {useAsOf} from '@/kit/useNow';
import {MemberLine} from '@/social/MemberLine';
import {useMessages} from '@/social/MessagesProvider';
import {PillButton} from '@/social/PillButton';
import type {NewMember} from './communityFeed';
import {joinAge} from './newMembers';

interface Props {
  open: boolean;
  /** Without a backend a greeting only shows as sent. */
  isLive: boolean;
  members: NewMember[];
  summary: {week: number; total: number};
  onClose: () => void;
}

const WELCOME = "PELTO'ya hoş geldin! Kortta görüşmek üzere.";

/** The newest members, each with a button that sends them a welcome. */
export function NewMembersSheet({open, isLive, members, summary, onClose}: Props) {
  const {bottom} = useSafeAreaInsets();
  const me = useMemberId();
  const send = useMessages(state => state.send);
  const [greeted, setGreeted] = useState<string[]>([]);
  const [greeting, setGreeting] = useState<string[]>([]);

  async function greet(id: string) {
    setGreeting(known => [...known, id]);
    const {error} = isLive ? await send(id, WELCOME, `hi-${id}`) : {error: null};
    setGreeting(known => known.filter(other => other !== id));
    if (error) showAlert('Gönderilemedi', error);
    else setGreeted(known => [...known, id]);
  }
  return (
    <Sheet visible={open} maxHeight="75%" onClose={onClose}>
      <GlassSheet
        title="Yeni katılanlar"
        subtitle={`Bu hafta ${summary.week} oyuncu katıldı · toplam ${grouped(summary.total)}`}
        bottomInset={bottom}
        style={styles.sheet}
      >
        <FlatList
          data={members}
          keyExtractor={({id}) => id}
          showsVerticalScrollIndicator={false}
          style={styles.list}
          renderItem={({item: {id, full_name, avatar_url, district, city, created_at}}) => (
            <View style={styles.row}>
              <Pressable
                accessibilityRole="button"
                style={styles.member}
                onPress={() => {
                  onClose();
                  router.push(`/player/${id}`);
                }}
              >
                <MemberLine
                  name={full_name}
                  photo={avatar_url}
                  detail={<Joined from={district || city || ''} at={created_at} />}
                />
              </Pressable>
              {id !== me && (
                <PillButton
                  icon={greeted.includes(id) ? 'checkmark' : 'hand-right'}
                  label={greeted.includes(id) ? 'Gönderildi' : 'Hoş geldin'}
                  accessibilityLabel={`${full_name ?? 'Oyuncu'} adlı oyuncuya hoş geldin mesajı gönder`}
                  quiet={greeted.includes(id)}
                  disabled={greeted.includes(id) || greeting.includes(id)}
                  onPress={() => greet(id)}
                />
              )}
            </View>
          )}
        />
      </GlassSheet>
    </Sheet>
  );
}

const Joined = ({from, at}: {from: string; at: string}) => `${from} · ${useAsOf(now => joinAge(at, now))}`;

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  list: {flexGrow: 0, flexShrink: 1},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  member: {flex: 1, minWidth: 0, flexDirection: 'row'},
});
