import photo from '@assets/images/match-layer-lesson.jpg';
import {router} from 'expo-router';
import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {useMemberId} from '@/account/useMemberId';
import {isSupabaseConfigured} from '@/backend/client';
import {AreaTabs} from '@/kit/AreaTabs';
import {type AreaScope, isInArea} from '@/kit/areaScope';
import {Font} from '@/kit/Font';
import {GlassCard} from '@/kit/GlassCard';
import {Ic} from '@/kit/Ic';
import {ModeScreen} from '@/kit/ModeScreen';
import {modeScreenStyles} from '@/kit/modeScreenStyles';
import {Pressable} from '@/kit/Pressable';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {useFocusReload} from '@/kit/useFocusReload';
import {askForAccount} from './askForAccount';
import {useIsCoach} from './CoachBadge';
import {CoachPanel} from './CoachPanel';
import {LessonCard} from './LessonCard';
import {SKY, SKY_TEXT, useLessons} from './lessons';

/** The lesson mode: what coaches near the member offer. */
export function PeltoLessonScreen() {
  const me = useMemberId();
  const {profile} = useAuth();
  const isCoach = useIsCoach(me);
  const [scope, setScope] = useState<AreaScope>('city');
  const {data: lessons, error, isPending, refetch} = useLessons();
  useFocusReload(refetch);

  const mine = lessons?.filter(({coach_id}) => coach_id === me) ?? [];
  const offered = lessons?.filter(lesson => lesson.coach_id !== me && (!profile || isInArea(lesson, profile, scope)));
  return (
    <ModeScreen
      modeIndex={4}
      source={photo}
      tint="rgba(6,40,70,0.45)"
      shade={[4, 22, 40]}
      chip={{icon: 'school', text: 'Onaylı koçlar'}}
      title="Ders al"
      subtitle="PELTO onaylı koçlarla oyununu geliştir"
      accent={SKY}
      accentText={SKY_TEXT}
    >
      {isCoach && (
        <Pressable
          accessibilityRole="button"
          style={styles.add}
          onPress={() => askForAccount(me) && router.push('/lesson/new')}
        >
          <Text style={styles.addTitle}>
            <Ic name="add-circle" size={18} />
            {'  Ders ilanı ver'}
          </Text>
          <Text style={styles.addText}>Özel, grup, çocuk dersi</Text>
        </Pressable>
      )}
      {!isSupabaseConfigured && !SCREENSHOT_MODE && (
        <Text style={styles.demo}>Örnek ilanlar · gerçek ilanlar giriş yapınca görünür</Text>
      )}
      {error && (
        <GlassCard>
          <Text style={modeScreenStyles.text}>{error.message}</Text>
        </GlassCard>
      )}
      {isPending && <ActivityIndicator color={SKY} style={styles.spinner} />}
      {mine.length > 0 && <Heading>BENİM İLANLARIM</Heading>}
      {mine.map(lesson => (
        <LessonCard key={lesson.id} lesson={lesson} mine />
      ))}
      {profile && <AreaTabs home={profile} scope={scope} onChange={setScope} accent={SKY} accentText={SKY_TEXT} />}
      <Heading>KOÇ İLANLARI</Heading>
      {offered?.map(lesson => (
        <LessonCard key={lesson.id} lesson={lesson} />
      ))}
      {offered?.length === 0 && (
        <GlassCard title="Bu bölgede ders ilanı yok" icon="school" accent={SKY}>
          <Text style={modeScreenStyles.text}>
            {scope === 'all'
              ? 'Onaylı koçların ilanları burada görünecek.'
              : 'Tümü sekmesinde diğer şehirlerdeki koçlara bak.'}
          </Text>
        </GlassCard>
      )}
      {!isCoach && <CoachPanel me={me} />}
    </ModeScreen>
  );
}

function Heading({children}: {children: string}) {
  return (
    <View style={styles.heading}>
      <Text role="heading" style={styles.headingText}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  add: {gap: 3, padding: 16, borderRadius: 20, backgroundColor: SKY},
  addTitle: {fontFamily: Font.bold, fontSize: 17, color: SKY_TEXT},
  addText: {fontFamily: Font.medium, fontSize: 13, color: SKY_TEXT},
  demo: {fontFamily: Font.regular, fontSize: 12, color: 'rgba(255,255,255,0.7)'},
  spinner: {paddingVertical: 12},
  heading: {marginTop: 8},
  headingText: {fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 1.4, color: SKY},
});
