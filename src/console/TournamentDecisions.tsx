import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {upper} from '@/kit/upper';
import {useChanges} from '@/kit/useChanges';
import {bracketRounds} from '@/tournaments/bracketRounds';
import {entryName} from '@/tournaments/entryName';
import {formatDateTime} from '@/tournaments/localDateTime';
import {isOverdue, roundName, statusLabel} from '@/tournaments/tournamentLabels';
import {adminTournamentResult} from '@/tournaments/tournamentOperations';
import type {TournamentBundle, TournamentDecision, TournamentMatch} from '@/tournaments/tournamentRecords';

interface Props {
  bundle: TournamentBundle;
  now: number;
}

/** The matches of a drawn tournament, first those that an operator must decide. */
export function TournamentDecisions({bundle, now}: Props) {
  const [all, setAll] = useState(false);
  const [open, setOpen] = useState<string | null>(null);
  const {tournament, entries} = bundle;
  const matches = bundle.matches.filter(({status}) => status !== 'bye');
  const waits = (match: TournamentMatch) =>
    match.status === 'disputed' || (isOverdue(match, now) && match.entry_a !== null && match.entry_b !== null);
  const waiting = matches.filter(waits);
  const listed = all ? matches : waiting;
  const {total} = bracketRounds(matches);

  const titleOf = ({stage, round, group_no}: TournamentMatch) => {
    if (stage === 'ko') return upper(roundName(round, total));
    return tournament.format === 'league' ? 'LİG MAÇI' : `${group_no}. GRUP`;
  };
  const nameOf = (id: string | null) => entryName(entries.find(entry => entry.id === id)) || '—';
  return (
    <>
      <SectionLabel>MAÇLAR</SectionLabel>
      <View style={styles.filter}>
        <Choices
          options={[
            {value: 'waiting', label: `Karar bekleyen (${waiting.length})`},
            {value: 'all', label: 'Tümü'},
          ]}
          value={all ? 'all' : 'waiting'}
          onChange={choice => setAll(choice === 'all')}
        />
      </View>
      {listed.length === 0 && <Text style={adminStyles.empty}>{all ? 'Maç yok.' : 'Karar bekleyen maç yok.'}</Text>}
      {listed.map(match => (
        <MatchCard
          key={match.id}
          match={match}
          title={titleOf(match)}
          nameOf={nameOf}
          open={match.id === open}
          onOpen={isOpen => setOpen(isOpen ? match.id : null)}
        />
      ))}
    </>
  );
}

interface MatchCardProps {
  match: TournamentMatch;
  title: string;
  nameOf: (entryId: string | null) => string;
  /** Whether the buttons to decide it are open. */
  open: boolean;
  onOpen: (open: boolean) => void;
}

function MatchCard({match, title, nameOf, open, onOpen}: MatchCardProps) {
  const {status, deadline, entry_a, entry_b, winner_entry, score, dispute_reason} = match;
  const disputed = status === 'disputed';
  const side = (letter: string, entry: string | null) =>
    `${letter}: ${nameOf(entry)}${entry !== null && entry === winner_entry ? '  ✓' : ''}`;
  return (
    <Card style={[styles.card, disputed && styles.disputed]}>
      <Text style={[adminStyles.caption, disputed && styles.danger]}>
        {`${title} · ${statusLabel(match)}${deadline ? ` · son ${formatDateTime(deadline)}` : ''}`}
      </Text>
      <Text style={adminStyles.text}>{side('A', entry_a)}</Text>
      <Text style={adminStyles.text}>{side('B', entry_b)}</Text>
      {score && <Text style={adminStyles.muted}>{`Skor: ${score}`}</Text>}
      {dispute_reason && <Text style={[adminStyles.text, styles.danger]}>{`İtiraz: ${dispute_reason}`}</Text>}
      {entry_a && entry_b && !open && (
        <Pressable accessibilityRole="button" hitSlop={8} onPress={() => onOpen(true)}>
          <Text style={styles.link}>
            {status === 'pending' ? 'Karar ver / skor gir ' : 'Sonucu düzenle '}
            <Ic name="chevron-forward" size={12} />
          </Text>
        </Pressable>
      )}
      {open && <Decision match={match} onClose={() => onOpen(false)} />}
    </Card>
  );
}

function Decision({match, onClose}: {match: TournamentMatch; onClose: () => void}) {
  const {write, busy} = useWrites();
  const {form, change} = useChanges({score: match.score === 'Hükmen' ? '' : (match.score ?? '')});
  async function decide(decision: TournamentDecision) {
    const scored = decision === 'A' || decision === 'B' || decision === 'D';
    if (scored && !/\d+-\d+/.test(form.score)) {
      return showAlert('Karar', 'Skoru yaz (A tarafına göre, örn. 6-4 3-6 10-8).');
    }
    const decided = await write('decision', {title: 'İşlem yapılamadı'}, () =>
      adminTournamentResult(match, decision, scored ? form.score.trim() : null),
    );
    if (decided) onClose();
  }
  const button = (label: string, decision: TournamentDecision, kind: 'ok' | 'outline' | 'danger') => (
    <AdminButton
      kind={kind}
      label={label}
      disabled={busy('decision')}
      style={styles.button}
      onPress={() => decide(decision)}
    />
  );
  return (
    <>
      <TextField
        value={form.score}
        onChangeText={score => change({score})}
        placeholder="Skor (A'ya göre): 6-4 3-6 10-8"
        accessibilityLabel="Skor"
      />
      <View style={adminStyles.wrapRow}>
        {button('A kazandı', 'A', 'ok')}
        {button('B kazandı', 'B', 'ok')}
        {button('Hükmen A', 'WA', 'outline')}
        {button('Hükmen B', 'WB', 'outline')}
        {match.stage === 'group' && button('Berabere', 'D', 'outline')}
        {match.stage === 'group' && button('Geçersiz', 'void', 'danger')}
      </View>
      <Text style={adminStyles.muted}>
        Skorla karar puanı işler; hükmen galibiyette puan değişmez. Değiştirilen maçın puanı önce geri alınır.
      </Text>
      <Pressable accessibilityRole="button" hitSlop={8} onPress={onClose}>
        <Text style={styles.link}>Kapat</Text>
      </Pressable>
    </>
  );
}

const styles = StyleSheet.create({
  filter: {marginBottom: 10},
  card: {gap: 6},
  disputed: {borderColor: A.danger},
  danger: {color: A.danger},
  link: {paddingVertical: 4, fontFamily: Font.bold, fontSize: 13, color: A.accent2},
  button: {flexGrow: 1, flexBasis: '40%'},
});
