import {router} from 'expo-router';
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {dotRoom, Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {P} from '@/kit/P';
import {Pressable} from '@/kit/Pressable';
import {conditionsText} from './eligibility';
import {formatDateTime} from './localDateTime';
import {TournamentLogo} from './TournamentLogo';
import {FORMAT_LABEL, feeText} from './tournamentLabels';
import type {Tournament} from './tournamentRecords';
import {isPairs, placeOf, type TournamentView, unitOf} from './tournamentView';

/** What a tournament is: at a glance, and unfolded with all its terms. */
export function TournamentHero({view: {tournament, taken, memberId}}: {view: TournamentView}) {
  const [open, setOpen] = useState(false);
  const places = `${taken}/${tournament.capacity} ${unitOf(tournament)}`;
  return (
    <View style={styles.card}>
      <View style={styles.chips}>
        <Chip icon={isPairs(tournament) ? 'people' : 'person'} text={tournament.kind} />
        <Chip icon="git-network" text={FORMAT_LABEL[tournament.format]} />
        <Chip icon="cash" text={feeText(tournament)} />
        <Chip icon="stats-chart" text="Puana işler" />
      </View>
      <View style={styles.titleRow}>
        <TournamentLogo url={tournament.image_url} size={56} />
        <Text role="heading" style={[styles.title, tournament.title.length > 36 && styles.longTitle]}>
          {tournament.title}
        </Text>
      </View>
      {tournament.prize ? (
        <Text style={styles.prize}>
          <Ic name="gift" size={15} />
          {'  '}
          {tournament.prize}
        </Text>
      ) : null}
      <Pressable
        accessibilityRole="button"
        accessibilityState={{expanded: open}}
        style={styles.toggle}
        onPress={() => setOpen(!open)}
      >
        <Text style={styles.toggleText}>
          <Ic name="information-circle" size={15} />
          {`  Turnuva detayları · ${places}`}
        </Text>
        <Text style={styles.toggleText}>
          <Ic name={open ? 'chevron-up' : 'chevron-down'} size={18} />
        </Text>
      </Pressable>
      {open && (
        <View style={styles.details}>
          {tournament.description ? <Text style={styles.description}>{tournament.description}</Text> : null}
          {termsOf(tournament, places).map(({icon, label, value}) => (
            <View key={label} style={styles.term}>
              <Text style={styles.termIcon}>
                <Ic name={icon} size={15} />
              </Text>
              <Text style={styles.termLabel}>{label}</Text>
              <Text style={styles.termValue}>{value}</Text>
            </View>
          ))}
          <EditButton tournament={tournament} memberId={memberId} />
        </View>
      )}
    </View>
  );
}

function Chip({icon, text}: {icon: IconName; text: string}) {
  return (
    <Text style={styles.chip}>
      <Ic name={icon} size={11} />
      {'  '}
      {text}
    </Text>
  );
}

interface Term {
  icon: IconName;
  label: string;
  value: string;
}

function termsOf(tournament: Tournament, places: string): Term[] {
  const {venue, draw_started_at, draw_at, format, round_days, fee, fee_note} = tournament;
  const terms: (Term | false)[] = [
    {
      icon: 'location',
      label: 'Yer',
      value: venue || placeOf(tournament) || 'Eşleşen oyuncular kortu kendisi ayarlar',
    },
    {icon: 'calendar', label: 'Son kayıt', value: formatDateTime(tournament.reg_deadline)},
    (draw_at ?? draw_started_at) !== null && {
      icon: 'shuffle',
      label: 'Kura',
      value: formatDateTime(draw_started_at ?? draw_at),
    },
    format === 'league'
      ? {icon: 'time', label: 'Lig süresi', value: `${round_days} gün · herkes herkesle bir maç`}
      : {
          icon: 'time',
          label: 'Tur süresi',
          value: `Her tur ${round_days} gün${format === 'groups' ? ` · grup aşaması ${2 * round_days} gün` : ''}`,
        },
    {icon: 'shield-checkmark', label: 'Katılım şartı', value: conditionsText(tournament)},
    {icon: 'people', label: 'Kontenjan', value: places},
    fee > 0 && {icon: 'cash', label: 'Ücret', value: [feeText(tournament), fee_note].filter(Boolean).join('\n')},
  ];
  return terms.filter(term => term !== false);
}

/** For operators and the tournament's owner, as long as there is something to change. */
function EditButton({tournament, memberId}: {tournament: Tournament; memberId: string | null}) {
  const {isAdmin} = useBlocks();
  const {id, status, owner_id, created_by} = tournament;
  const owns = memberId !== null && memberId === (owner_id ?? created_by);
  if ((!isAdmin && !owns) || (status !== 'registration' && status !== 'live')) return null;
  return (
    <Pressable accessibilityRole="button" style={styles.edit} onPress={() => router.push(`/tournament/edit/${id}`)}>
      <Text style={styles.editText}>
        <Ic name="create-outline" size={15} />
        {'  Bilgileri düzenle'}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: 12,
    padding: 16,
    paddingBottom: 4,
    borderRadius: 24,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.16)',
    backgroundColor: 'rgba(10,13,17,0.5)',
  },
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 6},
  chip: {
    paddingHorizontal: 9,
    borderRadius: 12,
    overflow: 'hidden',
    fontFamily: Font.bold,
    fontSize: 11.5,
    lineHeight: 24,
    color: P.limeText,
    backgroundColor: P.lime,
  },
  titleRow: {flexDirection: 'row', alignItems: 'center', gap: 12},
  title: {
    ...dotRoom,
    flex: 1,
    fontFamily: Font.displayBlack,
    fontSize: 27,
    lineHeight: 30,
    letterSpacing: -0.5,
    color: P.text,
  },
  longTitle: {fontSize: 20, lineHeight: 24, letterSpacing: 0},
  prize: {fontFamily: Font.bold, fontSize: 15, lineHeight: 21, color: P.gold},
  toggle: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: 'rgba(255,255,255,0.25)',
  },
  toggleText: {flexShrink: 1, fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: P.text},
  details: {gap: 11, paddingBottom: 14},
  description: {marginBottom: 2, fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: P.muted},
  term: {flexDirection: 'row', gap: 8},
  termIcon: {width: 18, lineHeight: 20, color: P.lime},
  termLabel: {width: 92, fontFamily: Font.medium, fontSize: 13.5, lineHeight: 20, color: P.muted},
  termValue: {flex: 1, fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: P.text},
  edit: {
    alignSelf: 'flex-start',
    minHeight: 40,
    justifyContent: 'center',
    marginTop: 4,
    paddingHorizontal: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.35)',
  },
  editText: {fontFamily: Font.semibold, fontSize: 13.5, color: P.text},
});
