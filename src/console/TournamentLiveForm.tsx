import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {daysToChoose} from '@/tournaments/tournamentForm';
import {adminUpdateTournamentInfo} from '@/tournaments/tournamentOperations';
import type {Tournament} from '@/tournaments/tournamentRecords';
import {useTournamentForm} from '@/tournaments/useTournamentForm';
import {TournamentLogoField} from './TournamentLogoField';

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
      <Text style={adminStyles.label}>LOGO</Text>
      <TournamentLogoField draft={draft} onChange={change} />
      <Text style={adminStyles.label}>BAŞLIK</Text>
      <TextField
        accessibilityLabel="Başlık"
        value={draft.title}
        onChangeText={title => change({title})}
        maxLength={80}
      />
      <Text style={adminStyles.label}>AÇIKLAMA</Text>
      <TextField
        multiline
        accessibilityLabel="Açıklama"
        value={draft.description}
        onChangeText={description => change({description})}
        maxLength={4000}
      />
      <Text style={adminStyles.label}>ÖDÜL</Text>
      <TextField
        accessibilityLabel="Ödül"
        value={draft.prize}
        onChangeText={prize => change({prize})}
        maxLength={300}
        placeholder="Örn. Madalya + 1 tüp tenis topu"
      />
      <Text style={adminStyles.label}>YER</Text>
      <TextField
        accessibilityLabel="Yer"
        value={draft.venue}
        onChangeText={venue => change({venue})}
        maxLength={200}
        placeholder="Kort ya da şehir"
      />
      {tournament.format === 'league' && (
        <>
          <Text style={adminStyles.label}>LİG SÜRESİ (GÜN)</Text>
          <Choices
            options={daysToChoose('league', tournament.round_days).map(value => ({value, label: `${value}`}))}
            value={draft.days}
            onChange={days => change({days})}
          />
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
