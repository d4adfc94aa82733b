import {useLocalSearchParams} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {Chips} from '@/kit/Chips';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {goBack} from '@/kit/goBack';
import {Ic} from '@/kit/Ic';
import {LimeHeading} from '@/kit/LimeHeading';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {P} from '@/kit/P';
import {PageHeader} from '@/kit/PageHeader';
import {SmallButton} from '@/kit/SmallButton';
import {Unavailable} from '@/kit/Unavailable';
import {useFocusReload} from '@/kit/useFocusReload';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useWatched} from '@/kit/useWatched';
import {DaysField, InfoFields} from './InfoFields';
import type {TournamentDraft} from './tournamentForm';
import {ownerSaveTournament} from './tournamentOperations';
import {useTournament} from './tournaments';
import {useTournamentForm} from './useTournamentForm';

/** Where a tournament's owner changes what it says, and until the draw who can enter and for how much. */
export function TournamentEditScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  return <Editor key={id} id={id} />;
}

function Editor({id}: {id: string}) {
  // What others change meanwhile comes into the form, so that saving doesn't put it back.
  const {data, error, refetch} = useTournament(id, {watched: useWatched()});
  useFocusReload(refetch);
  const me = useMemberId();
  const isAdmin = useBlocks(({isAdmin}) => isAdmin);
  const tournament = data?.tournament;
  const mine = tournament && (isAdmin || (me !== null && (tournament.owner_id ?? tournament.created_by) === me));
  const {draft, change, busy, drawn, submit} = useTournamentForm(tournament);
  const onceInFront = useOnceInFront();
  async function save() {
    const saved = await submit(settings => ownerSaveTournament(id, settings));
    if (saved) onceInFront(() => goBack(`/tournament/${id}`));
  }
  return (
    <View style={styles.page}>
      <PageHeader
        title="Turnuvayı düzenle"
        parent={`/tournament/${id}`}
        right={mine && <SmallButton label="Kaydet" busy={busy} onPress={save} />}
      />
      {!tournament && (error ? <Unavailable error={error} icon="trophy-outline" onRetry={refetch} /> : <Loading />)}
      {tournament && !mine && <Notice icon="lock-closed-outline" title="Bu turnuvayı sadece sahibi düzenleyebilir." />}
      {mine && (
        <FormScroll style={styles.form}>
          {drawn && (
            <Text style={styles.notice}>
              <Ic name="lock-closed" size={14} />
              {'  Kura çekildi: kayıt tarihi, kontenjan, şartlar ve katılım artık değişmez.'}
            </Text>
          )}
          <InfoFields draft={draft} onChange={change} />
          {!drawn && (
            <>
              <LimeHeading>SON KAYIT</LimeHeading>
              <View style={styles.row}>
                <Field
                  label="Son kayıt günü"
                  value={draft.regDate}
                  onChange={regDate => change({regDate})}
                  placeholder="GG.AA.YYYY"
                />
                <Field
                  label="Son kayıt saati"
                  value={draft.regTime}
                  onChange={regTime => change({regTime})}
                  placeholder="SS:DD"
                />
              </View>
            </>
          )}
          {(!drawn || tournament.format === 'league') && (
            <DaysField draft={draft} onChange={change} tournament={tournament} />
          )}
          {!drawn && <EntryFields draft={draft} onChange={change} />}
        </FormScroll>
      )}
    </View>
  );
}

interface EntryFieldsProps {
  draft: TournamentDraft;
  onChange: (part: Partial<TournamentDraft>) => void;
}

/** Who can enter, how many, and for how much. */
const EntryFields = ({draft, onChange}: EntryFieldsProps) => (
  <>
    <Text role="heading" style={styles.section}>
      Katılım şartı
    </Text>
    <View style={styles.row}>
      <Labelled label="ŞEHİR">
        <Field label="Şehir" value={draft.city} onChange={city => onChange({city})} placeholder="Boşsa herkes" />
      </Labelled>
      <Labelled label="SEMT">
        <Field
          label="Semt"
          value={draft.district}
          onChange={district => onChange({district})}
          placeholder="Boşsa herkes"
        />
      </Labelled>
    </View>
    <View style={styles.row}>
      <Labelled label="EN AZ PUAN">
        <Field
          keyboardType="number-pad"
          label="En az puan"
          value={draft.minPoints}
          onChange={minPoints => onChange({minPoints})}
        />
      </Labelled>
      <Labelled label="EN FAZLA PUAN">
        <Field
          keyboardType="number-pad"
          label="En fazla puan"
          value={draft.maxPoints}
          onChange={maxPoints => onChange({maxPoints})}
        />
      </Labelled>
    </View>
    <LimeHeading>KONTENJAN</LimeHeading>
    <Field
      keyboardType="number-pad"
      label="Kontenjan"
      value={draft.capacity}
      onChange={capacity => onChange({capacity})}
      placeholder={draft.format === 'league' ? '3-16' : '2-64'}
    />
    <LimeHeading>KATILIM</LimeHeading>
    <Chips
      value={draft.paid ? 'Ücretli' : 'Ücretsiz'}
      options={['Ücretsiz', 'Ücretli']}
      label={String}
      onChange={choice => onChange({paid: choice === 'Ücretli'})}
    />
    {draft.paid && (
      <>
        <LimeHeading>ÜCRET (TL)</LimeHeading>
        <Field keyboardType="number-pad" label="Ücret" value={draft.fee} onChange={fee => onChange({fee})} />
        <LimeHeading>ÖDEME BİLGİSİ</LimeHeading>
        <Field
          multiline
          label="Ödeme bilgisi"
          value={draft.feeNote}
          onChange={feeNote => onChange({feeNote})}
          placeholder="IBAN, alıcı adı, açıklamaya yazılacak not"
        />
      </>
    )}
  </>
);

const Labelled = ({label, children}: {label: string; children: React.ReactNode}) => (
  <View style={styles.half}>
    <LimeHeading>{label}</LimeHeading>
    {children}
  </View>
);

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: P.bg},
  form: {gap: 10, paddingHorizontal: 16, paddingTop: 16, paddingBottom: 56},
  notice: {
    padding: 14,
    borderRadius: 16,
    backgroundColor: P.card,
    fontFamily: Font.medium,
    fontSize: 14,
    lineHeight: 20,
    color: P.gold,
  },
  row: {flexDirection: 'row', gap: 10},
  half: {flex: 1, minWidth: 0, gap: 10},
  section: {marginTop: 18, fontFamily: Font.displayBlack, fontSize: 20, color: P.text},
});
