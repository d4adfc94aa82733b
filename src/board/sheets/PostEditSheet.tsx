import {type PropsWithChildren, useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, TextInput, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {serverNow} from '@/backend/serverTime';
import {shortMonth} from '@/board/ticket/ticketTexts';
import {color} from '@/kit/color';
import {dateOf, dateText, SHORT_WEEKDAYS} from '@/kit/dateText';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {Strip} from '@/kit/Strip';
import {showAlert} from '@/kit/showAlert';
import {twoDigits} from '@/kit/twoDigits';
import {useMatches} from '@/matches/MatchesProvider';
import type {MatchPost} from '@/matches/matchRecords';
import {sheetStyles} from './sheetStyles';

interface Props {
  postId: string;
  onClose: () => void;
}

/** Where the owner of an open listing changes its hour, its court and who pays. */
export function PostEditSheet({postId, onClose}: Props) {
  const insets = useSafeAreaInsets();
  const post = useMatches(({server}) => server.posts.find(({id}) => id === postId));
  return (
    <View style={[sheetStyles.sheet, {paddingBottom: insets.bottom + 16}]}>
      <View style={sheetStyles.handle} />
      <Text style={sheetStyles.kicker}>
        <Ic name="create" size={12} />
        {'  SENİN İLANIN'}
      </Text>
      <Text role="heading" style={sheetStyles.title}>
        İlanı düzenle
      </Text>
      {/* The form begins when the listing is there, so that it never holds anything but the listing's own values. */}
      {post ? (
        <EditForm post={post} onClose={onClose} />
      ) : (
        <>
          <Text style={styles.note}>İlan bulunamadı.</Text>
          <SaveButton disabled busy={false} onPress={onClose} />
        </>
      )}
    </View>
  );
}

const HOURS = Array.from({length: 18}, (_, index) => twoDigits(index + 6));
const DAY_WIDTH = 52;
const HOUR_WIDTH = 46;
const MINUTES = ['00', '15', '30', '45'];

/** The next 30 days; a chosen one that is none of them comes first. */
export function daysToChoose(today: Date, chosen: string): Date[] {
  const days = Array.from(
    {length: 30},
    (_, day) => new Date(today.getFullYear(), today.getMonth(), today.getDate() + day),
  );
  const other = dateOf(chosen);
  const missing = !Number.isNaN(other.getTime()) && !days.some(day => dateText(day) === chosen);
  return missing ? [other, ...days] : days;
}

function EditForm({post, onClose}: {post: MatchPost; onClose: () => void}) {
  const updatePost = useMatches(state => state.server.updatePost);
  const [today] = useState(() => new Date(serverNow()));
  const [date, setDate] = useState(post.match_date);
  const [[hour = '', minute = ''], setTime] = useState(() => post.match_time.split(':'));
  const [venue, setVenue] = useState(post.venue);
  const [courtBooked, setCourtBooked] = useState(Boolean(post.court_booked));
  const [courtFee, setCourtFee] = useState(post.court_fee === 'host' ? 'host' : 'split');
  const [saving, setSaving] = useState(false);

  async function save() {
    if (venue.trim().length < 2) return showAlert('Kort', 'Kort adını yaz.');
    setSaving(true);
    const {error} = await updatePost(post.id, {
      p_date: date,
      p_time: `${hour}:${minute}`,
      p_venue: venue.trim(),
      p_court_booked: courtBooked,
      p_court_fee: courtFee,
    });
    setSaving(false);
    if (error) showAlert('İlan', error);
    else onClose();
  }

  const days = daysToChoose(today, date);
  return (
    <>
      <ScrollView
        style={styles.scroll}
        contentContainerStyle={styles.body}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
      >
        <Text style={styles.label}>TARİH</Text>
        <Strip width={DAY_WIDTH} chosen={days.findIndex(day => dateText(day) === date)}>
          {days.map(day => {
            const text = dateText(day);
            return (
              <Chip
                key={text}
                tall
                on={text === date}
                label={`${day.getDate()} ${shortMonth(day)}`}
                onPress={() => setDate(text)}
              >
                <Text style={[styles.small, text === date && styles.onText]}>{SHORT_WEEKDAYS[day.getDay()]}</Text>
                <Text style={[styles.figure, text === date && styles.onText]}>{day.getDate()}</Text>
                <Text style={[styles.small, text === date && styles.onText]}>{shortMonth(day)}</Text>
              </Chip>
            );
          })}
        </Strip>
        <Text style={styles.label}>{`SAAT · ${hour}:${minute}`}</Text>
        <Strip width={HOUR_WIDTH} chosen={HOURS.indexOf(hour)}>
          {HOURS.map(value => (
            <Chip key={value} on={value === hour} label={`Saat ${value}`} onPress={() => setTime([value, minute])}>
              <Text style={[styles.clock, value === hour && styles.onText]}>{value}</Text>
            </Chip>
          ))}
        </Strip>
        <View style={styles.row}>
          {MINUTES.map(value => (
            <Chip
              key={value}
              wide
              on={value === minute}
              label={`Dakika ${value}`}
              onPress={() => setTime([hour, value])}
            >
              <Text style={[styles.clock, value === minute && styles.onText]}>{`:${value}`}</Text>
            </Chip>
          ))}
        </View>
        <Text style={styles.label}>KORT</Text>
        <TextInput
          accessibilityLabel="Kort adı"
          placeholder="Kort adı"
          placeholderTextColor={color.faint}
          maxLength={120}
          value={venue}
          onChangeText={text => setVenue(text.slice(0, 120))}
          style={styles.field}
        />
        <View style={styles.row}>
          <Choice icon="checkmark-circle" label="Kort alındı" on={courtBooked} onPress={() => setCourtBooked(true)} />
          <Choice icon="time-outline" label="Kort yok" on={!courtBooked} onPress={() => setCourtBooked(false)} />
        </View>
        <Text style={styles.label}>KORT ÜCRETİ</Text>
        <View style={styles.row}>
          <Choice icon="people" label="Paylaşılır" on={courtFee === 'split'} onPress={() => setCourtFee('split')} />
          <Choice icon="gift" label="Benden" on={courtFee === 'host'} onPress={() => setCourtFee('host')} />
        </View>
        <Text style={styles.note}>
          Tarih, saat ya da kort değişirse katılmak isteyenlere bildirim gider. Kadro kesinleşince ilan artık
          düzenlenemez.
        </Text>
      </ScrollView>
      <SaveButton busy={saving} onPress={save} />
    </>
  );
}

interface ChipProps {
  on: boolean;
  /** For a screen reader. */
  label: string;
  tall?: boolean;
  /** Shares the row's width. */
  wide?: boolean;
  onPress: () => void;
}

const Chip = ({on, label, tall, wide, onPress, children}: PropsWithChildren<ChipProps>) => (
  <Pressable
    accessibilityRole="radio"
    accessibilityLabel={label}
    accessibilityState={{checked: on}}
    style={[styles.chip, tall && styles.tall, wide && styles.wide, on && styles.on]}
    onPress={onPress}
  >
    {children}
  </Pressable>
);

const Choice = ({icon, label, on, onPress}: {icon: IconName; label: string; on: boolean; onPress: () => void}) => (
  <Chip wide on={on} label={label} onPress={onPress}>
    <Text numberOfLines={1} style={[styles.choice, on && styles.onText]}>
      <Ic name={icon} size={15} />
      {`  ${label}`}
    </Text>
  </Chip>
);

const SaveButton = ({busy, disabled, onPress}: {busy: boolean; disabled?: boolean; onPress: () => void}) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel="Kaydet"
    accessibilityState={{busy, disabled: busy || disabled}}
    disabled={busy || disabled}
    style={({pressed}) => [styles.save, disabled && styles.idle, pressed && styles.pressed]}
    onPress={onPress}
  >
    {busy ? <ActivityIndicator color={color.onAccent} /> : <Text style={styles.saveText}>Kaydet</Text>}
  </Pressable>
);

const styles = StyleSheet.create({
  scroll: {flexGrow: 0, flexShrink: 1},
  body: {gap: 10, paddingBottom: 6},
  label: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 1, marginTop: 4, color: color.faint},
  row: {flexDirection: 'row', gap: 8},
  chip: {
    minWidth: HOUR_WIDTH,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  tall: {width: DAY_WIDTH, height: 68},
  wide: {flex: 1, paddingHorizontal: 6},
  on: {borderColor: color.accent, backgroundColor: color.accent},
  onText: {color: color.onAccent},
  small: {fontFamily: Font.semibold, fontSize: 10.5, lineHeight: 14, color: color.faint},
  figure: {fontFamily: Font.displayBlack, fontSize: 20, lineHeight: 24, color: color.text},
  clock: {fontFamily: Font.bold, fontSize: 15, fontVariant: ['tabular-nums'], color: color.soft},
  choice: {fontFamily: Font.bold, fontSize: 13.5, color: color.soft},
  field: {
    height: 48,
    paddingHorizontal: 14,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: color.line,
    fontFamily: Font.semibold,
    fontSize: 15,
    color: color.text,
    backgroundColor: color.fill,
  },
  note: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 18, color: color.faint},
  save: {height: 50, alignItems: 'center', justifyContent: 'center', borderRadius: 25, backgroundColor: color.accent},
  idle: {opacity: 0.4},
  pressed: {transform: [{scale: 0.98}]},
  saveText: {fontFamily: Font.black, fontSize: 15.5, color: color.onAccent},
});
