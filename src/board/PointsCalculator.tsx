import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {GlassSegment} from '@/kit/GlassSegment';
import {LimePill} from '@/kit/LimePill';
import {Pressable} from '@/kit/Pressable';
import {isPairFormat} from '@/matches/listingRules';
import {useMatches} from '@/matches/MatchesProvider';
import type {MatchItem} from '@/matches/matchItems';

interface Props {
  /** A listing on this device; without one the card is closed. */
  match: MatchItem | undefined;
  onClose: () => void;
}

/** Where a visitor says how a match ended, and sees what it would do to their points. */
export function PointsCalculator({match, onClose}: Props) {
  return (
    <Dialog visible={match !== undefined} kicker="MAÇ SONUCU" title="Puanını hesapla" onClose={onClose}>
      {match && <CalculatorForm match={match} onClose={onClose} />}
    </Dialog>
  );
}

const OUTCOMES = [
  {value: true, label: 'Kazandım'},
  {value: false, label: 'Kaybettim'},
];

/** Null for what are no points. */
function readPoints(text: string): number | null {
  const points = text.trim() ? Number(text) : Number.NaN;
  return Number.isFinite(points) && points >= 0 ? points : null;
}

function CalculatorForm({match, onClose}: {match: MatchItem; onClose: () => void}) {
  const recordMatchResult = useMatches(state => state.recordMatchResult);
  const pair = isPairFormat(match.format);
  const [won, setWon] = useState(true);
  const [opponent, setOpponent] = useState('');
  const [teammate, setTeammate] = useState('');
  const [error, setError] = useState<string | null>(null);

  function save() {
    const opponentPoints = readPoints(opponent);
    const teammatePoints = pair ? readPoints(teammate) : undefined;
    if (opponentPoints === null || teammatePoints === null) {
      return setError('Rakip ve varsa takım arkadaşının puanını gir.');
    }
    recordMatchResult(match.id, {won, opponentPoints, teammatePoints});
    onClose();
  }
  return (
    <View style={styles.form}>
      <GlassSegment options={OUTCOMES} value={won} onChange={setWon} />
      <PointsField
        label={pair ? 'RAKİP TAKIM PUAN ORTALAMASI' : 'RAKİP PUANI'}
        value={opponent}
        onChange={setOpponent}
      />
      {pair && <PointsField label="TAKIM ARKADAŞI PUANI" value={teammate} onChange={setTeammate} />}
      <Text style={styles.hint}>
        Teklerde rakip puanı; çiftlerde iki takımın puan ortalaması dikkate alınır. Güçlü rakibe karşı galibiyet daha
        fazla puan getirir, güçlü takım arkadaşı puan kazancını azaltır.
      </Text>
      {error && (
        <Text role="alert" style={bigStyles.error}>
          {error}
        </Text>
      )}
      <LimePill onPress={save}>SONUCU KAYDET</LimePill>
      <Pressable accessibilityRole="button" style={styles.cancel} onPress={onClose}>
        <Text style={styles.cancelText}>Vazgeç</Text>
      </Pressable>
    </View>
  );
}

const PointsField = ({label, value, onChange}: {label: string; value: string; onChange: (text: string) => void}) => (
  <View>
    <Text style={bigStyles.label}>{label}</Text>
    <BigInput
      accessibilityLabel={label}
      inputMode="numeric"
      placeholder="Örn. 600"
      value={value}
      onChangeText={onChange}
    />
  </View>
);

const styles = StyleSheet.create({
  form: {gap: 12},
  hint: {fontFamily: Font.regular, fontSize: 13, lineHeight: 19, color: color.faint},
  cancel: {minHeight: 44, alignItems: 'center', justifyContent: 'center', marginBottom: -8},
  cancelText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
});
