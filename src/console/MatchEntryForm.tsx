import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Choices} from '@/admin/Choices';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {Font} from '@/kit/Font';
import {Pressable} from '@/kit/Pressable';
import {SwitchRow} from '@/kit/SwitchRow';
import {showAlert} from '@/kit/showAlert';
import type {Unranked} from '@/matches/players';
import {CourtTerms, type Fee} from './CourtTerms';
import {MemberSearch} from './MemberSearch';
import {PickedMembers} from './PickedMembers';
import {teamText} from './teamText';
import {WhenFields} from './WhenFields';

/** The lists of matches that operators see: settled, open, played. */
export type MatchKind = 'confirmed' | 'open' | 'played';

const FORMATS = (['Tekler', 'Çiftler'] as const).map(value => ({value, label: value}));

/** A form with nothing entered. */
export const NO_MATCH = {
  format: 'Tekler' as 'Tekler' | 'Çiftler',
  teamA: [] as Unranked[],
  teamB: [] as Unranked[],
  owner: null as Unranked | null,
  city: '',
  district: '',
  venue: '',
  date: '',
  time: '19:00',
  booked: false,
  fee: 'split' as Fee,
  played: false,
  score: '',
  winner: 'A' as 'A' | 'B' | 'D',
};

export type MatchEntry = typeof NO_MATCH;

interface Props {
  /** A match of chosen players, or an open listing in a member's name. */
  mode: 'players' | 'listing';
  form: MatchEntry;
  change: (part: Partial<MatchEntry>) => void;
  onAdded: (kind: MatchKind) => void;
}

export function MatchEntryForm({mode, form, change, onAdded}: Props) {
  const {write, busy} = useWrites();
  const {teamA, teamB, owner, played} = form;
  const side = form.format === 'Tekler' ? 1 : 2;
  const alert = (text: string) => showAlert('Maç ekle', text);

  const where = {city: form.city.trim(), district: form.district.trim(), venue: form.venue.trim()};
  const when = {date: form.date.trim(), time: form.time.trim()};

  async function openListing() {
    if (!owner) return alert('İlan sahibini seç.');
    const opened = await write('add', {title: 'Maç ekle'}, backend =>
      backend.rpc('admin_create_post', {
        p_owner: owner.id,
        p_format: form.format,
        p_city: where.city,
        p_district: where.district,
        p_venue: where.venue,
        p_date: when.date,
        p_time: when.time,
        p_court_booked: form.booked,
        p_court_fee: form.fee,
      }),
    );
    if (!opened) return;
    showAlert('İlan açıldı', `${owner.name} adına ilan açıldı; Maç bul'da görünür.`);
    onAdded('open');
  }
  async function addMatch() {
    if (teamA.length !== side || teamB.length !== side) return alert(`Her takıma ${side} oyuncu seç.`);
    const score = form.score.trim();
    if (played && form.winner !== 'D' && !/\d\s*-\s*\d/.test(score)) {
      return alert("Skoru Takım 1'e göre yaz (ör. 6-4 6-2).");
    }
    const match = {
      format: form.format,
      team_a: teamA.map(({id}) => id),
      team_b: teamB.map(({id}) => id),
      ...where,
      ...when,
      winner: played ? form.winner : null,
      score: played ? score : null,
    };
    if (!(await write('add', {title: 'Maç ekle'}, backend => backend.rpc('admin_add_match', {p: match})))) return;
    showAlert(
      'Maç eklendi',
      played
        ? 'Oynanmış maç kaydedildi, puanlar işlendi. Oyunculara bildirim gitti; 3 gün içinde itiraz edebilirler.'
        : 'Kadrosu kesin maç eklendi; oyunculara "Maça dahil oldun" bildirimi gitti. Maçlar sekmesinde görünür.',
    );
    onAdded(played ? 'played' : 'confirmed');
  }
  function save() {
    if (!where.city || !where.district || !where.venue) return alert('Şehir, semt ve kortu yaz.');
    return mode === 'listing' ? openListing() : addMatch();
  }
  /** A player brings the place along while none is written. */
  const pick = (team: 'teamA' | 'teamB') => (member: Unranked) =>
    change({
      [team]: [...form[team], member],
      city: form.city || (member.city ?? ''),
      district: form.district || (member.district ?? ''),
    });
  const chosen = [...teamA, ...teamB].map(({id}) => id);
  const team = {side, chosen};

  return (
    <>
      <Text style={adminStyles.label}>TÜR</Text>
      <Choices
        options={FORMATS}
        value={form.format}
        onChange={format => {
          const places = format === 'Tekler' ? 1 : 2;
          change({format, teamA: teamA.slice(0, places), teamB: teamB.slice(0, places)});
        }}
      />
      {mode === 'players' && (
        <>
          <TeamPicker
            {...team}
            title="TAKIM 1"
            help="İlk oyuncu maçın ilan sahibi olur."
            members={teamA}
            onPick={pick('teamA')}
            onChange={members => change({teamA: members})}
          />
          <TeamPicker
            {...team}
            title="TAKIM 2"
            members={teamB}
            onPick={pick('teamB')}
            onChange={members => change({teamB: members})}
          />
        </>
      )}
      {mode === 'listing' && <Text style={adminStyles.label}>İLAN SAHİBİ</Text>}
      {mode === 'listing' && owner && (
        <View style={adminStyles.row}>
          <Text style={[adminStyles.strong, adminStyles.fill]}>{owner.name}</Text>
          <Pressable accessibilityRole="button" hitSlop={10} onPress={() => change({owner: null})}>
            <Text style={styles.link}>Değiştir</Text>
          </Pressable>
        </View>
      )}
      {mode === 'listing' && !owner && (
        <MemberSearch
          placeholder="Üye ara (en az 2 harf)"
          onPick={member => change({owner: member, city: member.city ?? '', district: member.district ?? ''})}
        />
      )}
      <Text style={adminStyles.label}>YER</Text>
      <View style={adminStyles.row}>
        <TextField
          value={form.city}
          onChangeText={city => change({city})}
          placeholder="Şehir"
          style={adminStyles.fill}
        />
        <TextField
          value={form.district}
          onChangeText={district => change({district})}
          placeholder="Semt"
          style={adminStyles.fill}
        />
      </View>
      <TextField value={form.venue} onChangeText={venue => change({venue})} placeholder="Kort / tesis" />
      {mode === 'players' && (
        <SwitchRow label="Maç oynandı, sonucu da yaz" value={played} onChange={on => change({played: on})} />
      )}
      <Text style={adminStyles.label}>
        {mode === 'players' && played ? 'OYNANDIĞI ZAMAN (SON 30 GÜN)' : 'ZAMAN (İSTEDİĞİN SAAT)'}
      </Text>
      <WhenFields date={form.date} time={form.time} onChange={change} />
      {mode === 'players' && played && (
        <>
          <Text style={adminStyles.label}>SKOR (TAKIM 1'E GÖRE)</Text>
          <TextField
            value={form.score}
            onChangeText={score => change({score})}
            placeholder="ör. 6-4 3-6 10-8"
            accessibilityLabel="Skor"
          />
          <Text style={adminStyles.label}>KAZANAN</Text>
          <Choices
            options={[
              {value: 'A', label: teamText(namesOf(teamA), 'Takım 1')},
              {value: 'B', label: teamText(namesOf(teamB), 'Takım 2')},
              {value: 'D', label: 'Berabere'},
            ]}
            value={form.winner}
            onChange={winner => change({winner})}
          />
          <Text style={adminStyles.muted}>
            Puanlar normal maç gibi işlenir (aynı rakiple ve aynı takım arkadaşıyla 30 günde 4 maç kuralı geçerli).
          </Text>
        </>
      )}
      {mode === 'listing' && <CourtTerms booked={form.booked} fee={form.fee} onChange={change} />}
      <AdminButton
        icon="checkmark-circle-outline"
        label={mode === 'listing' ? 'İlanı aç' : played ? 'Maçı ve sonucu kaydet' : 'Maçı oluştur'}
        busy={busy('add')}
        onPress={save}
      />
    </>
  );
}

interface TeamPickerProps {
  title: string;
  help?: string;
  /** How many players a team has. */
  side: number;
  members: Unranked[];
  /** The ids of all who play, on either side. */
  chosen: string[];
  onPick: (member: Unranked) => void;
  onChange: (members: Unranked[]) => void;
}

function TeamPicker({title, help, side, members, chosen, onPick, onChange}: TeamPickerProps) {
  return (
    <>
      <Text style={adminStyles.label}>{`${title} (${members.length}/${side})`}</Text>
      {help && <Text style={adminStyles.muted}>{help}</Text>}
      <PickedMembers members={members} onChange={onChange} />
      {members.length < side && (
        <MemberSearch placeholder="Oyuncu ara (en az 2 harf)" without={chosen} onPick={onPick} />
      )}
    </>
  );
}

const namesOf = (team: Unranked[]) => team.map(({name}) => name);

const styles = StyleSheet.create({link: {fontFamily: Font.bold, fontSize: 13, color: A.accent2}});
