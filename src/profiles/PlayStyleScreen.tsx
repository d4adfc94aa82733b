import {useQuery} from '@tanstack/react-query';
import {useState} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {fetchPlayStyle, type PlayStyle, savePlayStyle} from '@/account/playStyle';
import {useMemberId} from '@/account/useMemberId';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {goBack} from '@/kit/goBack';
import {LimePill} from '@/kit/LimePill';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {TopFade} from '@/kit/TopFade';
import {useFormError} from '@/kit/useFormError';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {FormatOptions, LevelOptions, TimeOptions} from './PlayStyleOptions';

/** The member's level, preferred format and times, in one form. */
export function PlayStyleScreen() {
  const memberId = useMemberId();
  // Read anew at each visit and never under the member's hands.
  const {data, isFetching, refetch} = useQuery({
    queryKey: ['play-style-form', memberId],
    enabled: memberId !== null,
    queryFn: () => fetchPlayStyle(memberId as string),
    gcTime: 0,
    refetchOnReconnect: false,
  });
  return (
    <View style={styles.page}>
      <PageHeader title="Oyun tarzım" parent="/profile" />
      {!memberId && <Notice icon="options-outline" title="Oyun tarzını seçmek için giriş yapmalısın." />}
      {memberId && isFetching && <Loading />}
      {/* Saving a form that could not be filled would empty what is stored. */}
      {memberId && !isFetching && !data && <LoadFailed message="Oyun tarzın yüklenemedi." onRetry={refetch} />}
      {memberId && !isFetching && data && <PlayStyleForm memberId={memberId} stored={data} />}
    </View>
  );
}

function PlayStyleForm({memberId, stored}: {memberId: string; stored: PlayStyle}) {
  const {bottom} = useSafeAreaInsets();
  const [style, setStyle] = useState<PlayStyle>({...stored, play_times: stored.play_times ?? []});
  const [saving, setSaving] = useState(false);
  const [error, setError] = useFormError('Oyun tarzım');
  const onceInFront = useOnceInFront();
  const change = (changed: Partial<PlayStyle>) => setStyle({...style, ...changed});

  async function save() {
    setSaving(true);
    setError(null);
    const saved = await savePlayStyle(memberId, style);
    setSaving(false);
    if (saved.error) return setError(saved.error);
    onceInFront(() => goBack('/profile'));
  }
  return (
    <View style={styles.body}>
      <TopFade height={30} />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.form, {paddingBottom: bottom + 24}]}
      >
        <Text style={bigStyles.label}>SEVİYEN</Text>
        <LevelOptions chosen={style.level} onChoose={level => change({level})} />
        <Text style={bigStyles.label}>TERCİHİN</Text>
        <FormatOptions even chosen={style.play_format} onChoose={play_format => change({play_format})} />
        <Text style={bigStyles.label}>NE ZAMAN OYNARSIN?</Text>
        <TimeOptions chosen={style.play_times} onChoose={play_times => change({play_times})} />
        {error && (
          <Text role="alert" style={bigStyles.error}>
            {error}
          </Text>
        )}
        <LimePill busy={saving} style={styles.save} onPress={save}>
          KAYDET
        </LimePill>
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flex: 1},
  form: {gap: 10, paddingHorizontal: 16, paddingTop: 14},
  save: {marginTop: 14},
});
