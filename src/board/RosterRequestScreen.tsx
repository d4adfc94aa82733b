import {useQuery} from '@tanstack/react-query';
import {useLocalSearchParams} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {supabase} from '@/backend/client';
import {BrandHeader} from '@/kit/BrandHeader';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {glass, glassText} from '@/kit/glass';
import {goBack} from '@/kit/goBack';
import {Ic, type IconName} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useMatches} from '@/matches/MatchesProvider';

/** Asks a player of a settled roster whether they agree to leave it. */
export function RosterRequestScreen() {
  const {id} = useLocalSearchParams<{id: string}>();
  const {data, isError, refetch} = useQuery({
    queryKey: ['roster-request', id],
    queryFn: () => loadRequest(id),
    gcTime: 0, // the other players act meanwhile
  });
  return (
    <SafeAreaView style={styles.page}>
      <BrandHeader brand={false} parent="/matches" />
      {data && <RosterRequest id={id} request={data} onRefused={refetch} />}
      {data === null && (
        <Notice icon="swap-horizontal" title="İstek bulunamadı" message="Bu istek sana ait değil ya da kaldırılmış." />
      )}
      {data === undefined && (isError ? <LoadFailed message="İstek yüklenemedi." onRetry={refetch} /> : <Loading />)}
    </SafeAreaView>
  );
}

type Request = NonNullable<Awaited<ReturnType<typeof loadRequest>>>;

async function loadRequest(id: string) {
  const answer = await supabase?.rpc('roster_request_info', {p_request: id});
  // An address that holds no id is nobody's request.
  if (answer?.error && answer.error.code !== '22P02') throw answer.error;
  return answer?.data?.[0] ?? null;
}

interface Props {
  id: string;
  request: Request;
  /** Called when the backend did not take the answer: the request may have changed. */
  onRefused: () => void;
}

function RosterRequest({id, request, onRefused}: Props) {
  const answerRosterRequest = useMatches(state => state.server.answerRosterRequest);
  const onceInFront = useOnceInFront();
  const [answering, setAnswering] = useState<'yes' | 'no' | null>(null);

  async function respond(accept: boolean) {
    setAnswering(accept ? 'yes' : 'no');
    const {error} = await answerRosterRequest(id, accept);
    setAnswering(null);
    if (error) {
      showAlert('Olmadı', error);
      return onRefused();
    }
    const leave = [{text: 'Tamam', onPress: () => goBack('/matches')}];
    onceInFront(() => {
      if (accept) showAlert('Maçtan çıktın', 'Kadrodan çıkarıldın; ceza ya da puan kaybı yok.', leave);
      else showAlert('Maçta kalıyorsun', 'Kort sahibine haber verildi.', leave);
    });
  }

  return (
    <ScrollView contentContainerStyle={styles.body}>
      <View style={styles.badge}>
        <Text style={styles.accent}>
          <Ic name="swap-horizontal" size={40} />
        </Text>
      </View>
      <Text style={styles.kicker}>KADRO DEĞİŞİKLİĞİ</Text>
      <Text role="heading" style={styles.title}>
        {request.requester || 'Kort sahibi'} seni maçtan çıkarmak istiyor
      </Text>
      <View style={styles.card}>
        <Detail icon="tennisball" text={request.format} />
        <Detail icon="calendar" text={`${request.match_date} · ${request.match_time}`} />
        <Detail icon="location" text={request.venue} />
      </View>
      <Text style={styles.note}>
        Onaylarsan kadrodan çıkarsın; ceza ya da puan kaybı olmaz. Kabul etmezsen maçta kalırsın.
      </Text>
      {request.status === 'pending' ? (
        <>
          <Answer
            look="primary"
            label="Onayla, maçtan çık"
            busy={answering === 'yes'}
            disabled={answering !== null}
            onPress={() => respond(true)}
          />
          <Answer
            look="normal"
            label="Kabul etmiyorum"
            busy={answering === 'no'}
            disabled={answering !== null}
            onPress={() => respond(false)}
          />
        </>
      ) : (
        <Text style={styles.settled}>{SETTLED[request.status] ?? 'Bu istek artık geçerli değil.'}</Text>
      )}
    </ScrollView>
  );
}

const SETTLED: Record<string, string> = {
  accepted: 'Bu isteği onayladın.',
  rejected: 'Bu isteği reddettin.',
};

const Detail = ({icon, text}: {icon: IconName; text: string}) => (
  <Text style={styles.detail}>
    <Ic name={icon} size={15} />
    {`  ${text}`}
  </Text>
);

interface AnswerProps {
  look: 'primary' | 'normal';
  label: string;
  busy: boolean;
  disabled: boolean;
  onPress: () => void;
}

function Answer({look, label, busy, disabled, onPress}: AnswerProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      accessibilityState={{busy, disabled}}
      disabled={disabled}
      style={({pressed}) => [styles.answer, glass[look], pressed && styles.pressed]}
      onPress={onPress}
    >
      {busy ? (
        <ActivityIndicator color={glassText[look]} />
      ) : (
        <Text style={[styles.answerText, {color: glassText[look]}]}>{label}</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  accent: {color: color.accent},
  body: {flexGrow: 1, alignItems: 'center', gap: 14, paddingHorizontal: 24, paddingTop: 24, paddingBottom: 32},
  badge: {
    width: 96,
    height: 96,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 48,
    borderWidth: 2,
    borderColor: color.accent,
    backgroundColor: 'rgba(221,244,0,0.1)',
  },
  kicker: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 2.4, color: color.accent, marginTop: 8},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 28,
    lineHeight: 33,
    color: color.text,
    textAlign: 'center',
  },
  card: {
    alignSelf: 'stretch',
    gap: 10,
    padding: 18,
    marginTop: 6,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.card,
  },
  detail: {fontFamily: Font.semibold, fontSize: 15.5, lineHeight: 21, color: color.text},
  note: {fontFamily: Font.regular, fontSize: 14.5, lineHeight: 21, color: color.soft, textAlign: 'center'},
  settled: {fontFamily: Font.bold, fontSize: 16, color: color.accent, textAlign: 'center', marginTop: 10},
  answer: {
    alignSelf: 'stretch',
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 27,
  },
  answerText: {fontFamily: Font.bold, fontSize: 16},
  pressed: {opacity: 0.85},
});
