import photo from '@assets/images/match-layer-lesson.jpg';
import {router} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {GlassCard} from '@/kit/GlassCard';
import {Ic} from '@/kit/Ic';
import {ModeScreen} from '@/kit/ModeScreen';
import {modeScreenStyles} from '@/kit/modeScreenStyles';
import {Pressable} from '@/kit/Pressable';
import {useFocusReload} from '@/kit/useFocusReload';
import {AreaEntries} from './AreaEntries';
import {askForAccount} from './askForAccount';
import {useCoachQuery} from './CoachBadge';
import {CoachPanel} from './CoachPanel';
import {LessonCard} from './LessonCard';
import {SKY, SKY_TEXT, useLessons} from './lessons';

/** The lesson mode: what coaches near the member offer. */
export function PeltoLessonScreen() {
  const me = useMemberId();
  const {data: isCoach = false, refetch} = useCoachQuery(me);
  useFocusReload(refetch);
  const lessons = useLessons();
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
      <AreaEntries
        entries={lessons}
        isMine={({coach_id}) => coach_id === me}
        titles={{mine: 'BENİM İLANLARIM', others: 'KOÇ İLANLARI'}}
        startScope="city"
        accent={SKY}
        accentText={SKY_TEXT}
        renderEntry={(lesson, mine) => <LessonCard lesson={lesson} mine={mine} />}
        renderNothing={scope => (
          <GlassCard title="Bu bölgede ders ilanı yok" icon="school" accent={SKY}>
            <Text style={modeScreenStyles.text}>
              {scope === 'all'
                ? 'Onaylı koçların ilanları burada görünecek.'
                : 'Tümü sekmesinde diğer şehirlerdeki koçlara bak.'}
            </Text>
          </GlassCard>
        )}
      />
      {!isCoach && <CoachPanel me={me} />}
    </ModeScreen>
  );
}

const styles = StyleSheet.create({
  add: {gap: 3, padding: 16, borderRadius: 20, backgroundColor: SKY},
  addTitle: {fontFamily: Font.bold, fontSize: 17, color: SKY_TEXT},
  addText: {fontFamily: Font.medium, fontSize: 13, color: SKY_TEXT},
});
