import {type ReactNode, useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {Chips} from '@/kit/Chips';
import {color} from '@/kit/color';
import {Field} from '@/kit/Field';
import {Font} from '@/kit/Font';
import {LimePill} from '@/kit/LimePill';
import {Toggle} from '@/kit/Toggle';
import {type Court, type CourtFormValues, INDOOR_LABEL, SURFACE_LABEL} from './courts';

interface Props {
  /** The court that is changed. */
  initial?: Court;
  /** For a new one. */
  defaults?: {city: string | null; district: string | null} | null;
  busy: boolean;
  submitLabel: string;
  onSubmit: (values: CourtFormValues, typed: Partial<CourtFormValues>) => void;
  /** Before the button. */
  extra?: ReactNode;
}

const indoors = Object.keys(INDOOR_LABEL) as (keyof typeof INDOOR_LABEL)[];
const surfaces = Object.keys(SURFACE_LABEL) as (keyof typeof SURFACE_LABEL)[];

/** A court's details, as members suggest and operators publish them. It judges nothing: the backend does. */
export function CourtForm({initial, defaults, busy, submitLabel, onSubmit, extra}: Props) {
  const [typed, setTyped] = useState<Partial<CourtFormValues>>({});
  const known = (name: Exclude<keyof CourtFormValues, 'indoor' | 'surface' | 'lighting'>) =>
    String(initial?.[name] || '');
  const values: CourtFormValues = {
    name: known('name'),
    city: known('city') || (defaults?.city ?? ''),
    district: known('district') || (defaults?.district ?? ''),
    address: known('address'),
    phone: known('phone'),
    website: known('website'),
    maps_url: known('maps_url'),
    price_note: known('price_note'),
    note: known('note'),
    court_count: known('court_count'),
    indoor: initial?.indoor ?? null,
    surface: initial?.surface ?? null,
    lighting: initial?.lighting ?? false,
    ...typed,
  };
  const change = (part: Partial<CourtFormValues>) => setTyped(earlier => ({...earlier, ...part}));
  const text = (name: keyof CourtFormValues) => ({
    value: String(values[name]),
    onChange: (next: string) => change({[name]: next}),
  });

  return (
    <View style={styles.form}>
      <Heading>KORT</Heading>
      <Field {...text('name')} placeholder="Tesis / kort adı" maxLength={120} />
      <View style={styles.row}>
        <Field {...text('city')} placeholder="Şehir" maxLength={60} />
        <Field {...text('district')} placeholder="Semt" maxLength={60} />
      </View>
      <Field {...text('address')} placeholder="Adres (isteğe bağlı)" maxLength={300} />
      <Heading>TÜR</Heading>
      <Chips
        value={values.indoor}
        options={indoors}
        label={option => INDOOR_LABEL[option]}
        onChange={indoor => change({indoor: indoor === values.indoor ? null : indoor})}
      />
      <Chips
        value={values.surface}
        options={surfaces}
        label={option => SURFACE_LABEL[option]}
        onChange={surface => change({surface: surface === values.surface ? null : surface})}
      />
      <View style={styles.row}>
        <Field
          value={values.court_count}
          onChange={count => change({court_count: count.replace(/\D/g, '')})}
          placeholder="Kort sayısı"
          keyboardType="number-pad"
        />
        <Text style={styles.switchText}>Işıklı</Text>
        <Toggle accessibilityLabel="Işıklı" value={values.lighting} onValueChange={lighting => change({lighting})} />
      </View>
      <Heading>İLETİŞİM VE FİYAT</Heading>
      <Field {...text('phone')} placeholder="Telefon" keyboardType="phone-pad" maxLength={40} />
      <Field
        {...text('website')}
        placeholder="Web sitesi / rezervasyon bağlantısı"
        keyboardType="url"
        autoCapitalize="none"
        maxLength={300}
      />
      <Field
        {...text('maps_url')}
        placeholder="Google Maps bağlantısı (isteğe bağlı)"
        keyboardType="url"
        autoCapitalize="none"
        maxLength={500}
      />
      <Field {...text('price_note')} placeholder="Fiyat bilgisi (örn. Saatlik 600 TL)" maxLength={200} />
      <Field
        {...text('note')}
        multiline
        placeholder="Not (otopark, soyunma odası, rezervasyon kuralı…)"
        maxLength={1000}
      />
      {extra}
      <LimePill busy={busy} style={styles.submit} onPress={() => onSubmit(values, typed)}>
        {submitLabel}
      </LimePill>
    </View>
  );
}

function Heading({children}: {children: string}) {
  return (
    <Text role="heading" style={styles.heading}>
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  form: {gap: 10},
  heading: {marginTop: 10, fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1.3, color: color.accent},
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
  switchText: {marginLeft: 6, fontFamily: Font.semibold, fontSize: 15, color: color.text},
  submit: {marginTop: 8},
});
