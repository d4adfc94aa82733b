import {useQuery} from '@tanstack/react-query';
import type {ReactNode} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useBlocks} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {supabase} from '@/backend/client';
import {queryClient} from '@/backend/queryClient';
import {refusal} from '@/backend/refusal';
import {toggle} from '@/backend/toggle';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {LoadFailed} from '@/kit/LoadFailed';
import {Loading} from '@/kit/Loading';
import {Notice} from '@/kit/Notice';
import {PageHeader} from '@/kit/PageHeader';
import {showAlert} from '@/kit/showAlert';
import {space} from '@/kit/space';
import {Toggle} from '@/kit/Toggle';
import {useClearEnd} from '@/kit/useClearEnd';
import {ADMIN_CATEGORY, CATEGORIES, isOn, mutedAfter} from './notificationCategories';

interface Settings {
  push_muted: string[];
  weekly_digest: boolean;
}

export function NotificationSettingsScreen() {
  const content = useClearEnd(styles.body);
  const me = useMemberId();
  const enabled = me !== null;
  const {
    data: settings,
    error,
    refetch,
  } = useQuery({
    queryKey: settingsKey(me),
    enabled,
    queryFn: () => loadSettings(me as string),
    staleTime: 0,
  });

  let body: ReactNode = <Loading />;
  if (!enabled) body = <Notice icon="notifications-outline" title="Bildirim ayarları için giriş yapmalısın." />;
  else if (settings) body = <Switches me={me} settings={settings} />;
  else if (error) body = <LoadFailed message={error.message} onRetry={refetch} />;
  return (
    <View style={styles.page}>
      <PageHeader title="Bildirimler" parent="/profile" />
      <ScrollView contentContainerStyle={content}>
        <Text style={styles.intro}>
          Hepsi açık başlar. Kapattığın bildirimler telefonuna gelmez ama uygulamadaki bildirim listesinde yine görünür.
        </Text>
        {body}
      </ScrollView>
    </View>
  );
}

function Switches({me, settings}: {me: string; settings: Settings}) {
  const {isAdmin} = useBlocks();
  const {push_muted: muted, weekly_digest: digest} = settings;
  const categories = isAdmin ? [ADMIN_CATEGORY, ...CATEGORIES] : CATEGORIES;
  return (
    <View style={styles.card}>
      {categories.map(category => (
        <SwitchRow
          key={category.title}
          {...category}
          on={isOn(category, muted)}
          onChange={async on => {
            const failure = await save(me, 'push_muted', known => mutedAfter(known, category, on));
            if (failure) showAlert('Kaydedilemedi', failure);
          }}
        />
      ))}
      <SwitchRow
        icon="newspaper-outline"
        title="Haftalık özet"
        text="Her pazartesi sabahı haftanın özeti"
        on={digest}
        onChange={on => save(me, 'weekly_digest', () => on)}
      />
    </View>
  );
}

interface RowProps {
  icon: IconName;
  title: string;
  text: string;
  on: boolean;
  onChange: (on: boolean) => void;
}

function SwitchRow({icon, title, text, on, onChange}: RowProps) {
  return (
    <View style={styles.row}>
      <Text style={styles.icon}>
        <Ic name={icon} size={22} />
      </Text>
      <View style={styles.copy}>
        <Text style={styles.title}>{title}</Text>
        <Text style={styles.text}>{text}</Text>
      </View>
      <Toggle accessibilityLabel={title} value={on} onValueChange={onChange} />
    </View>
  );
}

const settingsKey = (me: string | null) => ['notification-settings', me];

async function loadSettings(me: string): Promise<Settings> {
  const answer = await supabase?.from('profiles').select('push_muted, weekly_digest').eq('id', me).maybeSingle();
  if (answer?.error) {
    const missing = 'Bildirim ayarları henüz sunucuda kurulu değil.';
    throw new Error(refusal(answer.error, 'Ayarların yüklenemedi.', {missing}));
  }
  return {push_muted: answer?.data?.push_muted ?? [], weekly_digest: answer?.data?.weekly_digest ?? true};
}

/** Shows the change at once and takes it back when it could not be written; answers what the member reads then. */
async function save<Name extends keyof Settings>(
  me: string,
  name: Name,
  change: (known: Settings[Name]) => Settings[Name],
): Promise<string | null> {
  const settings = queryClient.getQueryData<Settings>(settingsKey(me));
  if (!settings) return null;
  const error = await toggle({
    thing: name,
    queryKey: settingsKey(me),
    from: settings[name],
    to: change(settings[name]),
    withValue: (known: Settings, value) => ({...known, [name]: value}),
    write: async value =>
      (await supabase
        ?.from('profiles')
        .update({[name]: value} as Partial<Settings>)
        .eq('id', me)) ?? {error: null},
  });
  return error && refusal(error, 'Ayar kaydedilemedi.');
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: color.page},
  body: {flexGrow: 1, paddingHorizontal: space.lg, paddingTop: space.lg, paddingBottom: space.xxl},
  intro: {fontFamily: Font.regular, fontSize: 15, lineHeight: 22, color: color.soft, marginBottom: space.lg},
  card: {paddingVertical: space.xs, borderRadius: 24, backgroundColor: color.card},
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
  },
  icon: {width: 26, textAlign: 'center', color: color.accent},
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  text: {fontFamily: Font.regular, fontSize: 13.5, lineHeight: 18, color: color.faint, marginTop: 1},
});
