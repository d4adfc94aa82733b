import {useState} from 'react';
import {ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {P} from '@/kit/P';
import {Sheet} from '@/kit/Sheet';
import {SmallButton} from '@/kit/SmallButton';
import {EMPTY_SETS, typeGames} from '@/matches/scoreEntry';
import type {WinnerCode} from './tournamentRecords';
import {typedResult} from './typedResult';

interface Props {
  open: boolean;
  nameA: string;
  nameB: string;
  /** While the score is being saved. */
  busy: boolean;
  allowDraw?: boolean;
  onClose: () => void;
  /** The score has side A's games in front. */
  onSubmit: (winner: WinnerCode, score: string) => void;
}

/** Where a player types the sets of a tournament match and sees who wins by them. Each opening begins empty. */
export function TournamentScoreSheet({open, ...props}: Props) {
  return (
    <Sheet visible={open} onClose={props.onClose}>
      <Form {...props} />
    </Sheet>
  );
}

const COLUMNS = ['1. SET', '2. SET', '3. SET / SÜPER TB'];

function Form({nameA, nameB, busy, allowDraw = false, onClose, onSubmit}: Omit<Props, 'open'>) {
  const insets = useSafeAreaInsets();
  const [rows, setRows] = useState(EMPTY_SETS);
  const {winner, score, problem} = typedResult(rows, allowDraw);

  return (
    <GlassSheet title="Skoru gir" bottomInset={insets.bottom} style={styles.sheet}>
      <ScrollView keyboardShouldPersistTaps="handled" style={styles.scroll} contentContainerStyle={styles.body}>
        <Text style={styles.text}>
          Set skorlarını yaz; kazanan setlerden bulunur. Girdiğin skor anında işlenir, rakibin 24 saat içinde itiraz
          edebilir.
        </Text>
        <View style={styles.row}>
          <View style={styles.name} />
          {COLUMNS.map(label => (
            <Text key={label} style={styles.column}>
              {label}
            </Text>
          ))}
        </View>
        {[nameA, nameB].map((name, side) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: both sides may carry the same name
          <View key={side} style={styles.row}>
            <Text numberOfLines={2} style={[styles.name, winner === 'AB'[side] && styles.winner]}>
              {name}
            </Text>
            {rows.map((row, set) => (
              <TextInput
                // biome-ignore lint/suspicious/noArrayIndexKey: a set is known by its number
                key={set}
                accessibilityLabel={`${name}, ${set + 1}. set`}
                inputMode="numeric"
                maxLength={2}
                selectTextOnFocus
                placeholder="–"
                placeholderTextColor={P.faint}
                value={row[side]}
                onChangeText={text => setRows(known => typeGames(known, set, side, text))}
                style={styles.games}
              />
            ))}
          </View>
        ))}
        <Text style={[styles.verdict, (winner === 'D' || (problem !== null && score !== '')) && styles.open]}>
          {problem ??
            (winner === 'D' ? 'Berabere: iki takım da 1 puan alır.' : `Kazanan: ${winner === 'A' ? nameA : nameB}`)}
        </Text>
        <View style={styles.buttons}>
          <SmallButton label="Vazgeç" kind="ghost" onPress={onClose} />
          <SmallButton label="Skoru kaydet" busy={busy} onPress={() => winner && onSubmit(winner, score)} />
        </View>
      </ScrollView>
    </GlassSheet>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%'},
  scroll: {flexGrow: 0, flexShrink: 1},
  body: {gap: 12, paddingBottom: 4},
  text: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: P.muted},
  row: {flexDirection: 'row', alignItems: 'center', gap: 8},
  name: {flex: 1, fontFamily: Font.bold, fontSize: 15, lineHeight: 20, color: P.text},
  winner: {color: P.lime},
  column: {
    width: 54,
    fontFamily: Font.extrabold,
    fontSize: 10,
    lineHeight: 13,
    letterSpacing: 0.4,
    color: P.faint,
    textAlign: 'center',
  },
  games: {
    width: 54,
    height: 50,
    borderRadius: 13,
    borderWidth: 1,
    borderColor: P.line,
    backgroundColor: P.card2,
    fontFamily: Font.bold,
    fontSize: 19,
    color: P.text,
    textAlign: 'center',
  },
  verdict: {minHeight: 40, fontFamily: Font.bold, fontSize: 14.5, lineHeight: 20, color: P.teal},
  open: {color: P.gold},
  buttons: {flexDirection: 'row', justifyContent: 'flex-end', gap: 10},
});
