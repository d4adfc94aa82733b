import {useQuery} from '@tanstack/react-query';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {refusal} from '@/backend/refusal';
import type {Database} from '@/backend/schema';
import {toggle} from '@/backend/toggle';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {useClearEnd} from '@/kit/useClearEnd';

type Policy = Database['public']['Tables']['profiles']['Row']['dm_policy'];

export const DM_OPTIONS: {value: Policy; title: string; body: string; icon: IconName}[] = [
  {value: 'everyone', title: 'Herkes', body: 'PELTO’daki her oyuncu sana mesaj atabilir', icon: 'globe-outline'},
  {
    value: 'following',
    title: 'Takip ettiklerim',
    body: 'Sadece senin takip ettiğin oyuncular yazabilir',
    icon: 'person-add-outline',
  },
  {
    value: 'friends',
    title: 'Arkadaşlarım',
    body: 'Sadece arkadaş listendeki oyuncular yazabilir',
    icon: 'people-outline',
  },
  {
    value: 'nobody',
    title: 'Kimse',
    body: 'Özel mesaj almazsın; sen yine mesaj gönderebilirsin',
    icon: 'lock-closed-outline',
  },
];

/** Who may write to the member directly. */
export function MessageSettingsScreen() {
  const content = useClearEnd(styles.content);
  const me = useMemberId();
  const queryKey = ['dm-policy', me];
  const {
    data: policy,
    isLoadingError,
    error,
    refetch,
  } = useQuery({
    queryKey,
    enabled: supabase !== null && me !== null,
    queryFn: async ({signal}): Promise<Policy> => {
      const answer = await supabase
        ?.from('profiles')
        .select('dm_policy')
        .eq('id', me as string)
        .abortSignal(signal)
        .maybeSingle()
        .throwOnError();
      return answer?.data?.dm_policy ?? 'everyone';
    },
    staleTime: 0,
  });

  async function choose(value: Policy) {
    const backend = supabase;
    if (!backend || !me || !policy || value === policy) return;
    const failure = await toggle<Policy, Policy>({
      thing: `dm-policy ${me}`,
      queryKey,
      from: policy,
      to: value,
      withValue: (_, chosen) => chosen,
      write: chosen => backend.from('profiles').update({dm_policy: chosen}).eq('id', me),
    });
    if (failure) showAlert('Kaydedilemedi', refusal(failure, 'Ayarın kaydedilemedi. Lütfen tekrar dene.'));
  }

  const loading = me && !policy && !isLoadingError;
  return (
    <View style={styles.page}>
      <PageHeader title="Mesaj ayarları" parent="/profile" />
      <ScrollView contentContainerStyle={content}>
        <Text role="heading" style={styles.label}>
          KİMLER BANA MESAJ ATABİLİR?
        </Text>
        {!me && <Notice icon="chatbubbles-outline" title="Mesaj ayarları için giriş yapmalısın." />}
        {isLoadingError && (
          <LoadFailed
            message={refusal(error as never, 'Mesaj ayarların yüklenemedi.', {
              missing: 'Mesaj ayarları henüz sunucuda kurulu değil.',
            })}
            onRetry={refetch}
          />
        )}
        {loading && <Loading />}
        {policy && (
          <View role="radiogroup" style={styles.group}>
            {DM_OPTIONS.map(({value, title, body, icon}, place) => {
              const chosen = value === policy;
              return (
                <Pressable
                  key={value}
                  accessibilityRole="radio"
                  accessibilityLabel={title}
                  accessibilityState={{selected: chosen, checked: chosen}}
                  style={({pressed}) => [styles.row, place > 0 && styles.divided, pressed && styles.pressed]}
                  onPress={() => choose(value)}
                >
                  <View style={[styles.disc, chosen && styles.chosenDisc]}>
                    <Text style={[styles.icon, chosen && styles.chosenIcon]}>
                      <Ic name={icon} size={20} />
                    </Text>
                  </View>
                  <View style={styles.copy}>
                    <Text style={styles.title}>{title}</Text>
                    <Text style={styles.body}>{body}</Text>
                  </View>
                  <View style={[styles.radio, chosen && styles.chosenRadio]}>
                    {chosen && <View style={styles.dot} />}
                  </View>
                </Pressable>
              );
            })}
          </View>
        )}
        {!loading && (
          <Text style={styles.note}>
            Grup sohbetleri, maç sohbeti ve PELTO SUPPORT bu ayardan etkilenmez. İstemediğin bir kişiyi tamamen
            durdurmak için profilinden engelleyebilirsin.
          </Text>
        )}
      </ScrollView>
    </View>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  content: {paddingHorizontal: 16, paddingTop: 24, paddingBottom: 40},
  label: {fontFamily: Font.extrabold, fontSize: 12, letterSpacing: 1, color: color.soft, marginBottom: 12},
  group: {overflow: 'hidden', borderRadius: 22, borderWidth: 1, borderColor: color.line, backgroundColor: color.card},
  row: {flexDirection: 'row', alignItems: 'center', gap: 14, paddingHorizontal: 16, paddingVertical: 14},
  divided: {borderTopWidth: 1, borderTopColor: color.line},
  pressed: {backgroundColor: color.raised},
  disc: {
    width: 42,
    height: 42,
    borderRadius: 21,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.fill,
  },
  chosenDisc: {backgroundColor: 'rgba(221,244,0,0.14)'},
  icon: {color: color.soft},
  chosenIcon: {color: color.accent},
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.bold, fontSize: 16, lineHeight: 21, color: color.text},
  body: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 19, color: color.faint},
  radio: {
    width: 24,
    height: 24,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: color.line,
  },
  chosenRadio: {borderColor: color.accent},
  dot: {width: 12, height: 12, borderRadius: 6, backgroundColor: color.accent},
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 21, color: color.faint, marginTop: 20},
});
