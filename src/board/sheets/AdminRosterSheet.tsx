import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useRosterActions} from '@/board/useRosterActions';
import {BigInput} from '@/kit/BigInput';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Ic} from '@/kit/Ic';
import {Sheet} from '@/kit/Sheet';
import type {Unranked} from '@/matches/players';
import {useOthersSearch} from '@/matches/useMemberSearch';
import {RosterButton, RosterRow} from './RosterRow';

interface RosterPlayer {
  id: string;
  name: string;
  avatar: string | null;
}

interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null;
  ownerId: string | null;
  /** Led by the listing's owner. */
  teamA: RosterPlayer[];
  teamB: RosterPlayer[];
  onClose: () => void;
  mode?: 'admin' | 'manager';
  /** The viewer. */
  myId?: string | null;
  sizePerSide?: number;
  /** When the match begins, once its roster is settled. */
  settledFor: number | null;
}

/** An operator or the listing's manager changes who plays. */
export function AdminRosterSheet(props: Props) {
  const {postId, onClose} = props;
  // The roster stays in sight while the sheet goes away.
  const [shown, setShown] = useState(postId);
  if (postId && postId !== shown) setShown(postId);
  return (
    <Sheet visible={postId !== null} maxHeight="85%" onClose={onClose}>
      {shown && <RosterEditor {...props} postId={shown} />}
    </Sheet>
  );
}

const LOOKS = {
  admin: {ink: '#FFA62B', icon: 'shield-checkmark', kicker: 'YÖNETİCİ', title: 'Kadroyu düzenle'},
  manager: {ink: color.accent, icon: 'key', kicker: 'KORT SAHİBİ', title: 'Oyuncuları değiştir'},
} as const;

const NOTES = {
  admin: 'Eklenen ve çıkarılan oyuncuya bildirim gider. Kadro dolunca “ilk katılanlar” ilanı kendiliğinden onaylanır.',
  manager:
    'Kadro kesinleştiyse çıkarmak istediğin oyuncuya onay gider; onaylarsa çıkar, ceza almaz. Eklenen oyuncuya bildirim gider. Yerine oyuncu koyarsan maçta oynamazsın ama ilanı yönetmeye devam edersin.',
};

function RosterEditor(props: Props & {postId: string}) {
  const {postId, ownerId, teamA, teamB, onClose, mode = 'admin', myId = null, sizePerSide = 2, settledFor} = props;
  const {ink, icon, kicker, title} = LOOKS[mode];
  const manages = mode === 'manager';
  const insets = useSafeAreaInsets();
  const {busy, add, askToRemove, askToReplace} = useRosterActions({postId, ownerId, manages, settledFor});
  const [search, setSearch] = useState('');
  /** Whoever is chosen next plays in the owner's place. */
  const [replacing, setReplacing] = useState(false);

  const hasRoom = (team: RosterPlayer[]) => !manages || team.length < sizePerSide;
  const searches = replacing || hasRoom(teamA) || hasRoom(teamB);
  const taken = [...teamA, ...teamB].map(({id}) => id);
  const {hits, note} = useOthersSearch(searches ? search : '', taken);

  const teamRow = (player: RosterPlayer) => {
    const owner = player.id === ownerId;
    const substitute = manages && owner && player.id !== myId;
    return (
      <RosterRow
        key={player.id}
        name={player.name}
        avatar={player.avatar}
        ink={ink}
        tag={owner ? (substitute ? 'SENİN YERİNE OYNUYOR' : 'KORT SAHİBİ') : undefined}
      >
        {owner && !substitute && (
          <RosterButton
            icon="swap-horizontal"
            label={manages ? 'Yerime oyuncu koy' : 'Değiştir'}
            ink="#FFFFFF"
            on={replacing}
            disabled={busy !== null}
            onPress={() => setReplacing(!replacing)}
          />
        )}
        {!owner && (
          <RosterButton
            label="Çıkar"
            accessibilityLabel={`${player.name} çıkar`}
            ink="#FF7A8A"
            busy={busy === `rm-${player.id}`}
            disabled={busy !== null}
            onPress={() => askToRemove(player)}
          />
        )}
      </RosterRow>
    );
  };
  const addButton = (player: Unranked, side: 'A' | 'B') => (
    <RosterButton
      label={side === 'A' ? '+ T1' : '+ T2'}
      accessibilityLabel={`${player.name} takım ${side === 'A' ? 1 : 2}`}
      ink={ink}
      busy={busy === `add-${player.id}-${side}`}
      disabled={busy !== null}
      onPress={() => add(player, side, () => setSearch(''))}
    />
  );

  return (
    <View style={[styles.sheet, {borderColor: `${ink}59`, paddingBottom: insets.bottom + 8}]}>
      <View style={styles.handle} />
      <Text style={[styles.kicker, {color: ink}]}>
        <Ic name={icon} size={12} />
        {`  ${kicker}`}
      </Text>
      <Text role="heading" style={styles.title}>
        {title}
      </Text>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.list} showsVerticalScrollIndicator={false}>
        <Text style={styles.heading}>TAKIM 1</Text>
        {teamA.map(teamRow)}
        {!teamA.length && <Text style={styles.text}>Boş</Text>}
        <Text style={styles.heading}>TAKIM 2</Text>
        {teamB.map(teamRow)}
        {!teamB.length && <Text style={styles.text}>Boş</Text>}

        <Text style={styles.heading}>
          {!replacing ? 'OYUNCU EKLE' : manages ? 'SENİN YERİNE KİM OYNASIN?' : 'KORT SAHİBİNİN YERİNE KİM?'}
        </Text>
        {searches ? (
          <BigInput
            autoCorrect={false}
            autoCapitalize="none"
            placeholder="İsim ya da @kullanıcı adı ara"
            value={search}
            onChangeText={setSearch}
            style={styles.search}
          />
        ) : (
          <Text style={styles.text}>Kadro dolu. Yeni oyuncu eklemek için önce birini çıkar.</Text>
        )}
        {hits.map(player => (
          <RosterRow
            key={player.id}
            name={player.name ?? 'Oyuncu'}
            avatar={player.avatarUrl}
            ink={ink}
            detail={`${player.district} · ${grouped(player.points)} puan`}
          >
            {replacing ? (
              <RosterButton
                label="Seç"
                ink={ink}
                busy={busy === `rep-${player.id}`}
                disabled={busy !== null}
                onPress={() => askToReplace(player, onClose)}
              />
            ) : (
              <>
                {hasRoom(teamA) && addButton(player, 'A')}
                {hasRoom(teamB) && addButton(player, 'B')}
              </>
            )}
          </RosterRow>
        ))}
        {note && <Text style={styles.text}>{note}</Text>}
        <Text style={styles.note}>{NOTES[mode]}</Text>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {
    flexShrink: 1,
    paddingTop: 10,
    paddingHorizontal: 18,
    borderTopLeftRadius: 28,
    borderTopRightRadius: 28,
    borderWidth: 1,
    borderBottomWidth: 0,
    backgroundColor: color.sheet,
  },
  handle: {
    alignSelf: 'center',
    width: 44,
    height: 5,
    borderRadius: 3,
    marginBottom: 12,
    backgroundColor: 'rgba(255,255,255,0.3)',
  },
  kicker: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1.2},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 24, lineHeight: 29, color: color.text},
  list: {flexShrink: 1},
  heading: {fontFamily: Font.extrabold, fontSize: 11.5, letterSpacing: 1, color: color.faint, marginTop: 16},
  text: {fontFamily: Font.medium, fontSize: 14.5, lineHeight: 21, color: color.soft, paddingVertical: 8},
  search: {fontFamily: Font.medium, fontSize: 16.5},
  note: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint, marginVertical: 16},
});
