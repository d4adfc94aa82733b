import {useState} from 'react';
import {Platform, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import type {Database} from '@/backend/schema';
import {LEGAL} from '@/data/legal';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {FormScroll} from '@/kit/FormScroll';
import {goBack} from '@/kit/goBack';
import {Ic, type IconName} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {TopFade} from '@/kit/TopFade';
import {ReportField} from './ReportField';

type Category = Database['public']['Tables']['support_messages']['Row']['category'];

const CATEGORIES: {key: Category; label: string; icon: IconName}[] = [
  {key: 'hata', label: 'Hata', icon: 'bug-outline'},
  {key: 'oneri', label: 'Öneri', icon: 'bulb-outline'},
  {key: 'hesap', label: 'Hesap', icon: 'person-circle-outline'},
  {key: 'diger', label: 'Diğer', icon: 'ellipsis-horizontal-circle-outline'},
];

/** A form for a fault, an idea or an account matter; the operators read it. */
export function SupportScreen() {
  const memberId = useMemberId();
  const [category, setCategory] = useState<Category>('hata');
  const [text, setText] = useState('');
  const [state, setState] = useState<'writing' | 'sending' | 'sent'>('writing');
  const [error, setError] = useState<string | null>(null);

  async function send() {
    const body = text.trim();
    setError(null);
    if (body.length < 5) {
      setError('Ne olduğunu birkaç kelimeyle anlat.');
    } else if (!supabase || !memberId) {
      setError('Göndermek için giriş yapmalısın.');
    } else {
      setState('sending');
      const {error: failure} = await supabase
        .from('support_messages')
        .insert({user_id: memberId, category, body, device: thisDevice()});
      setState(failure ? 'writing' : 'sent');
      if (failure) setError('Gönderilemedi. İnternet bağlantını kontrol edip tekrar dene.');
    }
  }

  return (
    <SafeAreaView edges={['left', 'right']} style={styles.page}>
      <PageHeader title="Sorun bildir" />
      {state === 'sent' ? (
        <Sent />
      ) : (
        <View style={styles.body}>
          <FormScroll message={error} style={styles.form}>
            <Text style={styles.lead}>
              Bir şey ters mi gitti ya da aklına bir fikir mi geldi? Yaz, doğrudan PELTO ekibine ulaşsın.
            </Text>
            <Text style={styles.label}>Konu</Text>
            <View role="radiogroup" aria-label="Konu" style={styles.chips}>
              {CATEGORIES.map(({key, label, icon}) => {
                const chosen = key === category;
                return (
                  <Pressable
                    key={key}
                    accessibilityRole="radio"
                    accessibilityState={{selected: chosen, checked: chosen}}
                    style={[styles.chip, chosen && styles.chosen]}
                    onPress={() => setCategory(key)}
                  >
                    <Text style={[styles.chipText, chosen && styles.chosenText]}>
                      <Ic name={icon} size={16} />
                      {`  ${label}`}
                    </Text>
                  </Pressable>
                );
              })}
            </View>
            <Text style={styles.label}>Mesajın</Text>
            <ReportField
              value={text}
              onChangeText={next => {
                setText(next);
                setError(null);
              }}
              placeholder={category === 'hata' ? 'Ne yaparken oldu? Ekranda ne gördün?' : 'Aklındakini yaz…'}
            />
            {error && (
              <Text role="alert" style={styles.error}>
                {error}
              </Text>
            )}
            <LimePill busy={state === 'sending'} style={styles.send} onPress={send}>
              Gönder
            </LimePill>
            <Text style={styles.note}>{`İstersen ${LEGAL.contactEmail} adresine e-posta da gönderebilirsin.`}</Text>
          </FormScroll>
          <TopFade height={30} />
        </View>
      )}
    </SafeAreaView>
  );
}

/** "android 34": the system and its own number. */
const thisDevice = () => [Platform.OS, Platform.Version].filter(Boolean).join(' ').slice(0, 100);

function Sent() {
  return (
    <View style={styles.sent}>
      <View style={styles.disc}>
        <Text style={styles.check}>
          <Ic name="checkmark" size={44} />
        </Text>
      </View>
      <Text role="heading" style={styles.sentTitle}>
        Mesajın bize ulaştı
      </Text>
      <Text style={styles.sentText}>
        Teşekkürler. En kısa sürede inceleyip gerekirse uygulama içinden sana döneceğiz.
      </Text>
      <LimePill style={styles.done} onPress={() => goBack()}>
        Tamam
      </LimePill>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flex: 1},
  form: {paddingHorizontal: 16, paddingTop: 22, paddingBottom: 28},
  lead: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 22, color: color.soft},
  label: {fontFamily: Font.bold, fontSize: 14, color: color.text, marginTop: 22, marginBottom: 10},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    flexGrow: 1,
    flexBasis: '40%', // two in a row
    minHeight: 46,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 23,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  chosen: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.12)'},
  chipText: {fontFamily: Font.semibold, fontSize: 14.5, color: color.soft},
  chosenText: {color: color.accent},
  error: {fontFamily: Font.semibold, fontSize: 14, lineHeight: 20, color: color.danger, marginTop: 10},
  send: {marginTop: 18},
  note: {
    fontFamily: Font.regular,
    fontSize: 13.5,
    lineHeight: 20,
    color: color.faint,
    textAlign: 'center',
    marginTop: 16,
  },
  sent: {flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 32},
  disc: {
    width: 84,
    height: 84,
    borderRadius: 42,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 8,
    backgroundColor: color.accent,
  },
  check: {color: color.onAccent},
  sentTitle: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 26,
    lineHeight: 30,
    color: color.text,
    textAlign: 'center',
  },
  sentText: {fontFamily: Font.regular, fontSize: 15.5, lineHeight: 22, color: color.soft, textAlign: 'center'},
  done: {marginTop: 14},
});
