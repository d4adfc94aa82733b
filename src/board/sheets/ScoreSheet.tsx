import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {submitScore} from '@/board/matchActions';
import {type BoardTicket, playersOf, type TicketPlayer} from '@/board/rows/BoardTicket';
import {LOSS} from '@/board/ticket/ticketTexts';
import {ask} from '@/kit/ask';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {glass, glassText} from '@/kit/glass';
import {Ic} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import type {Side} from '@/matches/matchRecords';
import {signed} from '@/matches/projectElo';
import {
  EMPTY_SETS,
  isComplete,
  readScore,
  type ScoreEntry,
  type SetRow,
  typeGames,
  verdictOf,
} from '@/matches/scoreEntry';

const TEAM_COLORS = {A: color.accent, B: '#7FA8FF'};
const fullNames = (team: TicketPlayer[]) => team.map(({person}) => (person.me ? 'Sen' : person.name)).join(' & ');

interface Props {
  card: BoardTicket;
  onClose: () => void;
}

/** Where a player enters the sets, and sees at once who wins by them and what that brings everybody. */
export function ScoreSheet({card, onClose}: Props) {
  const insets = useSafeAreaInsets();
  const me = useMemberId();
  const [rows, setRows] = useState(EMPTY_SETS);
  const [busy, setBusy] = useState(false);
  const entry = readScore(rows);
  const {score, winner} = entry;

  const type = (row: number, box: number, text: string) => setRows(known => typeGames(known, row, box, text));
  async function save() {
    setBusy(true);
    const saved = await submitScore(me, card, winner ?? 'D', score);
    setBusy(false);
    if (saved) onClose();
  }
  const askToSave = () => {
    const outcome = winner ? `Kazanan: ${fullNames(winner === 'A' ? card.teamA : card.teamB)}` : 'Sonuç: BERABERE';
    ask('Skoru onayla', `${outcome}\nSkor: ${score}\nPuanlar hemen işlenir. Emin misin?`, 'Kaydet', save, 'default');
  };

  return (
    <GlassSheet
      title="Skoru gir"
      subtitle={`Set skorlarını yaz, kazanan otomatik belirlenir. Skor anında işlenir; maçtaki oyuncular ${card.tournament ? '24 saat' : '3 gün'} içinde itiraz edebilir.`}
      bottomInset={insets.bottom}
      style={styles.sheet}
    >
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <View style={styles.teams}>
          <Team side="A" team={card.teamA} entry={entry} />
          <Team side="B" team={card.teamB} entry={entry} />
        </View>
        {rows.map((row, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a set is known by its number
          <View key={index} style={styles.set}>
            <GamesBox row={row} number={index + 1} side="A" onChange={text => type(index, 0, text)} />
            <View style={styles.setName}>
              <Text style={styles.setText}>{`${index + 1}. SET`}</Text>
              {entry.unfinishedRows.includes(index) && <Text style={styles.unfinished}>yarıda</Text>}
            </View>
            <GamesBox row={row} number={index + 1} side="B" onChange={text => type(index, 1, text)} />
          </View>
        ))}
        <View style={styles.verdictRoom}>{score !== '' && <Verdict card={card} entry={entry} />}</View>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="SKORU KAYDET"
          accessibilityState={{busy, disabled: busy || !score}}
          disabled={busy || !score}
          style={({pressed}) => [styles.save, !score && styles.idle, pressed && styles.pressed]}
          onPress={askToSave}
        >
          {busy ? <ActivityIndicator color={color.accent} /> : <Text style={styles.saveText}>SKORU KAYDET</Text>}
        </Pressable>
        <Pressable accessibilityRole="button" style={styles.cancel} onPress={onClose}>
          <Text style={styles.cancelText}>Vazgeç</Text>
        </Pressable>
      </ScrollView>
    </GlassSheet>
  );
}

/** One side with what the score brings its players. */
function Team({side, team, entry}: {side: Side; team: TicketPlayer[]; entry: ScoreEntry}) {
  const {winner, draw} = entry;
  const ink = TEAM_COLORS[side];
  const won = winner === side;
  const outcome = draw ? 'draw' : winner && (won ? 'win' : 'loss');
  return (
    <View
      style={[
        styles.team,
        {borderColor: won ? ink : 'transparent', backgroundColor: `${ink}${won ? '2E' : '14'}`},
        winner && !won && styles.beaten,
      ]}
    >
      <View style={styles.teamHead}>
        <Text style={[styles.teamName, {color: ink}]}>{`● TAKIM ${side === 'A' ? 1 : 2}`}</Text>
        {draw ? (
          <Text style={[styles.tag, styles.drawTag]}>BERABERE</Text>
        ) : (
          <Text aria-hidden={!won} style={[styles.tag, {backgroundColor: ink}, !won && styles.unseen]}>
            <Ic name="trophy" size={10} /> KAZANAN
          </Text>
        )}
      </View>
      {team.map(player => {
        const {id, name, avatar, me} = player.person;
        const change = (outcome && player[outcome]) ?? 0;
        return (
          <View key={id} style={styles.player}>
            <MemberPhoto
              name={name}
              letters={me ? 'SEN' : undefined}
              url={avatar}
              size={28}
              style={[styles.ring, me && styles.own]}
            />
            <View style={styles.playerCopy}>
              <Text numberOfLines={2} style={styles.playerName}>
                {me ? 'Sen' : name}
              </Text>
              {player.win !== undefined && (
                <Text
                  aria-hidden={!outcome}
                  style={[
                    styles.change,
                    change > 0 && styles.gain,
                    change < 0 && styles.loss,
                    !outcome && styles.unseen,
                  ]}
                >{`${signed(change)} puan`}</Text>
              )}
            </View>
          </View>
        );
      })}
    </View>
  );
}

interface BoxProps {
  row: SetRow;
  /** Of the set, from 1. */
  number: number;
  side: Side;
  onChange: (text: string) => void;
}

function GamesBox({row, number, side, onChange}: BoxProps) {
  const [own, other] = side === 'A' ? row : [row[1], row[0]];
  const ink = TEAM_COLORS[side];
  const ahead = isComplete(row) && Number(own) > Number(other);
  return (
    <TextInput
      accessibilityLabel={`${number}. set, Takım ${side === 'A' ? 1 : 2}`}
      inputMode="numeric"
      placeholder="–"
      placeholderTextColor={color.faint}
      selectTextOnFocus
      value={own}
      onChangeText={onChange}
      style={[
        styles.box,
        {borderColor: `${ink}73`, backgroundColor: `${ink}14`},
        ahead && {borderWidth: 2, borderColor: ink, color: ink},
      ]}
    />
  );
}

/** Who wins and why, in words. */
function Verdict({card, entry: {winner, decision}}: {card: BoardTicket; entry: ScoreEntry}) {
  const {by, note} = verdictOf(decision);
  const ownDraw = playersOf(card).find(({person}) => person.me)?.draw;
  return (
    <View style={styles.verdict}>
      <Text style={styles.verdictText}>
        {winner
          ? `Kazanan: Takım ${winner === 'A' ? 1 : 2} (${fullNames(winner === 'A' ? card.teamA : card.teamB)}) · ${by}`
          : `BERABERE · ${by}${ownDraw === undefined ? '' : ` · senin puanın: ${signed(ownDraw)}`}`}
      </Text>
      {note && <Text style={styles.note}>{note}</Text>}
      {!winner && (
        <Text style={styles.note}>
          Beraberlikte puan güce göre değişir: puanı düşük olan az da olsa kazanır, yüksek olan verir; eşit güçte
          değişmez.
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%', borderBottomWidth: 0},
  scroll: {flexGrow: 0, flexShrink: 1},
  body: {gap: 12, paddingTop: 4},
  teams: {flexDirection: 'row', gap: 10},
  team: {flex: 1, minWidth: 0, gap: 8, padding: 10, borderRadius: 16, borderWidth: 1.5},
  beaten: {opacity: 0.75},
  teamHead: {
    minHeight: 18,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 4,
  },
  teamName: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 0.4},
  tag: {
    paddingHorizontal: 7,
    borderRadius: 9,
    overflow: 'hidden',
    fontFamily: Font.black,
    fontSize: 9.5,
    lineHeight: 18,
    color: color.onAccent,
  },
  drawTag: {color: color.text, backgroundColor: 'rgba(255,255,255,0.2)'},
  player: {flexDirection: 'row', gap: 8},
  ring: {outlineWidth: 1.5, outlineColor: 'rgba(255,255,255,0.4)', outlineStyle: 'solid'},
  own: {outlineColor: color.accent},
  playerCopy: {flex: 1, minWidth: 0, alignItems: 'flex-start', gap: 2},
  playerName: {fontFamily: Font.semibold, fontSize: 13, lineHeight: 16, color: color.text},
  change: {
    paddingHorizontal: 6,
    borderRadius: 7,
    overflow: 'hidden',
    fontFamily: Font.extrabold,
    fontSize: 10.5,
    lineHeight: 16,
    color: color.text,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
  /** Keeps the room, so that the fields stay under the finger when it shows. */
  unseen: {opacity: 0},
  gain: {color: color.onAccent, backgroundColor: color.accent},
  loss: {color: color.onAccent, backgroundColor: LOSS},
  set: {flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 18},
  setName: {width: 64, alignItems: 'center'},
  setText: {fontFamily: Font.extrabold, fontSize: 12, color: color.soft},
  unfinished: {fontFamily: Font.semibold, fontSize: 11, color: LOSS},
  box: {
    width: 54,
    height: 44,
    paddingVertical: 0,
    borderWidth: 1,
    borderRadius: 12,
    fontFamily: Font.bold,
    fontSize: 18,
    textAlign: 'center',
    color: color.text,
  },
  verdictRoom: {minHeight: 122}, // for two lines and a note
  verdict: {gap: 6, padding: 12, borderRadius: 14, backgroundColor: color.fill},
  verdictText: {fontFamily: Font.bold, fontSize: 14, lineHeight: 19, color: color.text},
  note: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 18, color: color.soft},
  save: {height: 44, alignItems: 'center', justifyContent: 'center', borderRadius: 22, ...glass.primary},
  idle: {opacity: 0.4},
  pressed: {transform: [{scale: 0.98}]},
  saveText: {fontFamily: Font.black, fontSize: 14, color: glassText.primary},
  cancel: {height: 40, alignItems: 'center', justifyContent: 'center'},
  cancelText: {fontFamily: Font.semibold, fontSize: 14.5, color: color.soft},
});
