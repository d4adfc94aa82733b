import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {DaysField, InfoFields} from '@/tournaments/InfoFields';
import {adminUpdateTournamentInfo} from '@/tournaments/tournamentOperations';
import type {Tournament} from '@/tournaments/tournamentRecords';
import {useTournamentForm} from '@/tournaments/useTournamentForm';

interface Props {
  tournament: Tournament;
  onSaved: () => void;
  onCancel: () => void;
}

/** What may still change once a tournament is drawn. */
export function TournamentLiveForm({tournament, onSaved, onCancel}: Props) {
  const {draft, change, busy, submit} = useTournamentForm(tournament);
  async function save() {
    if (await submit(settings => adminUpdateTournamentInfo(tournament.id, settings))) onSaved();
  }
  return (
    <Card style={styles.form}>
      <Text role="heading" style={styles.title}>
        <Ic name="create-outline" size={16} />
        {'  Turnuva bilgilerini düzenle'}
      </Text>
      <Text style={adminStyles.muted}>Kura çekildi: format, kontenjan, ücret ve şartlar artık değişmez.</Text>
      <InfoFields draft={draft} onChange={change} />
      {tournament.format === 'league' && (
        <>
          <DaysField draft={draft} onChange={change} tournament={tournament} />
          <Text style={adminStyles.muted}>
            Oynanmamış maçların son tarihi kura bitişinden itibaren bu süreye göre güncellenir.
          </Text>
        </>
      )}
      <View style={adminStyles.row}>
        <AdminButton kind="outline" label="Vazgeç" onPress={onCancel} />
        <AdminButton
          icon="checkmark-circle-outline"
          label="Kaydet"
          busy={busy}
          style={adminStyles.fill}
          onPress={save}
        />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  form: {gap: 10},
  title: {fontFamily: Font.black, fontSize: 16, color: A.accent},
});
