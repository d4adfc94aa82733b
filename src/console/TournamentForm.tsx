import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {daysToChoose, numberIn, withFormat} from '@/tournaments/tournamentForm';
import {adminSaveTournament} from '@/tournaments/tournamentOperations';
import type {Tournament} from '@/tournaments/tournamentRecords';
import {useTournamentForm} from '@/tournaments/useTournamentForm';
import {TournamentLogoField} from './TournamentLogoField';

interface Props {
  /** Without one a new tournament is opened. */
  initial?: Tournament;
  onSaved: (tournament: Tournament) => void;
  onCancel?: () => void;
}

const FORMATS = [
  {
    value: 'knockout',
    label: 'Eleme ağacı',
    help: 'Kaybeden elenir. Seri başları puana göre, kalanlar kurayla.',
  },
  {
    value: 'groups',
    label: 'Grup + eleme',
    help: 'Önce 3–5 kişilik gruplar (herkes birbiriyle), her gruptan ilk 2 eleme ağacına.',
  },
  {
    value: 'league',
    label: 'Sadece grup',
    help: 'Tek grup: herkes herkesle bir maç yapar. Galibiyet 3, beraberlik 1, mağlubiyet 0 puan. En çok puanı alan şampiyon; eşitlikte set averajı, sonra oyun averajı. 3–16 kişi.',
  },
] as const;
const KINDS = (['Tekler', 'Çiftler'] as const).map(value => ({value, label: value}));
const GENDERS = [
  {value: null, label: 'Herkes'},
  {value: 'K', label: 'Kadınlar'},
  {value: 'E', label: 'Erkekler'},
] as const;
const FEES = [
  {value: 'free', label: 'Ücretsiz'},
  {value: 'paid', label: 'Ücretli'},
] as const;
const numbers = (options: number[]) => options.map(value => ({value, label: `${value}`}));

/** Opens a tournament, or changes everything about one that is not drawn yet. */
export function TournamentForm({initial, onSaved, onCancel}: Props) {
  const {draft, change, busy, submit} = useTournamentForm(initial);
  const league = draft.format === 'league';
  async function save() {
    const answer = await submit(
      settings => adminSaveTournament(settings, initial?.id ?? null),
      'Turnuva kaydedilemedi',
    );
    if (answer?.data) onSaved(answer.data);
  }
  return (
    <Card style={styles.form}>
      <Text role="heading" style={styles.title}>
        <Ic name="trophy" size={16} />
        {initial ? '  Turnuvayı düzenle' : '  Yeni turnuva'}
      </Text>
      <Label>TURNUVA LOGOSU (İSTEĞE BAĞLI)</Label>
      <TournamentLogoField
        draft={draft}
        onChange={change}
        hint={
          <Text style={adminStyles.muted}>
            Kartta logo ve turnuva sayfasında arka plan olur. Eklenmezse kurumsal PELTO logosu görünür.
          </Text>
        }
      />
      <Label>BAŞLIK VE AÇIKLAMA</Label>
      <TextField
        value={draft.title}
        onChangeText={title => change({title})}
        maxLength={80}
        placeholder="Örn. Kadıköy Sonbahar Kupası"
      />
      <TextField
        multiline
        value={draft.description}
        onChangeText={description => change({description})}
        maxLength={4000}
        placeholder="Kurallar, maç formatı (2 set + süper tie-break), notlar"
      />
      <Label>FORMAT</Label>
      <Choices options={FORMATS} value={draft.format} onChange={format => change(withFormat(draft, format))} />
      <Text style={adminStyles.muted}>{FORMATS.find(({value}) => value === draft.format)?.help}</Text>
      <Label>TÜR</Label>
      <Choices options={KINDS} value={draft.kind} onChange={kind => change({kind})} />
      <Label>{draft.kind === 'Çiftler' ? 'KONTENJAN (TAKIM)' : 'KONTENJAN (OYUNCU)'}</Label>
      <View style={adminStyles.row}>
        <Choices
          options={numbers(league ? [4, 6, 8, 12, 16] : [4, 8, 16, 32])}
          value={numberIn(draft.capacity) ?? 0}
          onChange={capacity => change({capacity: `${capacity}`})}
        />
        <TextField
          value={draft.capacity}
          onChangeText={capacity => change({capacity})}
          keyboardType="number-pad"
          placeholder="Sayı"
          accessibilityLabel="Kontenjan"
          style={adminStyles.fill}
        />
      </View>
      <Label>KATILIM ÜCRETİ</Label>
      <Choices
        options={FEES}
        value={draft.paid ? 'paid' : 'free'}
        onChange={choice => change({paid: choice === 'paid'})}
      />
      {draft.paid && (
        <>
          <TextField
            value={draft.fee}
            onChangeText={fee => change({fee})}
            keyboardType="number-pad"
            placeholder="Ücret (TL)"
          />
          <TextField
            multiline
            value={draft.feeNote}
            onChangeText={feeNote => change({feeNote})}
            maxLength={1000}
            placeholder="Ödeme bilgisi (IBAN, alıcı adı, açıklamaya yazılacak not)"
          />
          <Text style={adminStyles.muted}>
            Ödeme uygulama dışında alınır. Kayıt olan “ödeme bekliyor” olur; panelden “Ödedi” deyince kesinleşir.
          </Text>
        </>
      )}
      <Label>ÖDÜL</Label>
      <TextField
        value={draft.prize}
        onChangeText={prize => change({prize})}
        maxLength={300}
        placeholder="Örn. Kupa + 5.000 TL (boş bırakılabilir)"
      />
      <Label>YER</Label>
      <TextField
        value={draft.venue}
        onChangeText={venue => change({venue})}
        maxLength={200}
        placeholder="Kort / tesis (boşsa oyuncular kendisi ayarlar)"
      />
      <Label>KATILIM ŞARTLARI (BOŞ = HERKES)</Label>
      <Choices options={GENDERS} value={draft.gender} onChange={gender => change({gender})} />
      <Pair>
        <Half value={draft.city} onChangeText={city => change({city})} placeholder="Şehir" />
        <Half value={draft.district} onChangeText={district => change({district})} placeholder="Semt" />
      </Pair>
      <Pair>
        <Half
          numeric
          value={draft.minPoints}
          onChangeText={minPoints => change({minPoints})}
          placeholder="En az puan"
        />
        <Half
          numeric
          value={draft.maxPoints}
          onChangeText={maxPoints => change({maxPoints})}
          placeholder="En fazla puan"
        />
      </Pair>
      <Pair>
        <Half numeric value={draft.minAge} onChangeText={minAge => change({minAge})} placeholder="En az yaş" />
        <Half numeric value={draft.maxAge} onChangeText={maxAge => change({maxAge})} placeholder="En fazla yaş" />
      </Pair>
      <Label>SON KAYIT</Label>
      <Pair>
        <Half value={draft.regDate} onChangeText={regDate => change({regDate})} placeholder="GG.AA.YYYY" />
        <Half value={draft.regTime} onChangeText={regTime => change({regTime})} placeholder="SS:DD" />
      </Pair>
      <Label>KURA (PLANLANAN, İSTEĞE BAĞLI)</Label>
      <Pair>
        <Half value={draft.drawDate} onChangeText={drawDate => change({drawDate})} placeholder="GG.AA.YYYY" />
        <Half value={draft.drawTime} onChangeText={drawTime => change({drawTime})} placeholder="SS:DD" />
      </Pair>
      <Text style={adminStyles.muted}>
        Kurayı yönetim sayfasından sen başlatırsın; 30 saniye geri sayımdan sonra herkes canlı izler.
      </Text>
      <Label>{league ? 'LİG SÜRESİ (GÜN)' : 'TUR SÜRESİ (GÜN)'}</Label>
      <Choices options={numbers(daysToChoose(draft.format))} value={draft.days} onChange={days => change({days})} />
      {league && (
        <Text style={adminStyles.muted}>
          Bütün lig maçları kura bitişinden itibaren bu süre içinde oynanır. Süre sonunda “Ligi bitir” dersin;
          oynanmamış maçlar sayılmaz.
        </Text>
      )}
      <View style={adminStyles.row}>
        {onCancel && <AdminButton kind="outline" label="Vazgeç" onPress={onCancel} />}
        <AdminButton
          icon="checkmark-circle-outline"
          label={initial ? 'Kaydet' : 'Turnuvayı aç'}
          busy={busy}
          style={adminStyles.fill}
          onPress={save}
        />
      </View>
    </Card>
  );
}

const Label = ({children}: {children: string}) => <Text style={[adminStyles.label, styles.label]}>{children}</Text>;
const Pair = ({children}: {children: ReactNode}) => <View style={adminStyles.row}>{children}</View>;
const Half = ({numeric, ...props}: {numeric?: boolean} & Parameters<typeof TextField>[0]) => (
  <TextField {...props} keyboardType={numeric ? 'number-pad' : 'default'} style={adminStyles.fill} />
);

const styles = StyleSheet.create({
  form: {gap: 10, borderColor: A.accent},
  title: {fontFamily: Font.black, fontSize: 16, color: A.accent},
  label: {marginTop: 6},
});
