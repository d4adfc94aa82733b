import photo from '@assets/images/match-layer-training.jpg';
import {router} from 'expo-router';
import {StyleSheet, Text, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {Font} from '@/kit/Font';
import {GlassCard} from '@/kit/GlassCard';
import {Ic, type IconName} from '@/kit/Ic';
import {ModeScreen} from '@/kit/ModeScreen';
import {modeScreenStyles} from '@/kit/modeScreenStyles';
import {Pressable} from '@/kit/Pressable';
import {AreaEntries} from './AreaEntries';
import {MEADOW, MEADOW_TEXT, TrainingCard} from './TrainingCard';
import {hasJoined, useTrainings} from './trainings';

/** The training mode: the member's own trainings, then those that others open around them. */
export function PeltoTrainingScreen() {
  const me = useMemberId();
  const trainings = useTrainings();
  return (
    <ModeScreen
      modeIndex={3}
      source={photo}
      tint="rgba(20,60,10,0.42)"
      shade={[10, 30, 6]}
      chip={{icon: 'barbell', text: 'Puansız · serbest'}}
      title="Antrenman"
      subtitle="Puanını etkilemeden pratik yap"
      accent={MEADOW}
      accentText={MEADOW_TEXT}
    >
      <View style={styles.buttons}>
        <Way filled icon="add-circle" title="İlan aç" text="Ralli, servis, prova" path="/training/new" />
        <Way icon="happy" title="Dostluk maçı" text="Skor yok, puan değişmez" path="/create-match?friendly=1" />
      </View>
      <AreaEntries
        entries={trainings}
        isMine={training => training.owner_id === me || hasJoined(training, me)}
        titles={{mine: 'BENİM ANTRENMANLARIM', others: 'AÇIK İLANLAR'}}
        startScope="district"
        accent={MEADOW}
        accentText={MEADOW_TEXT}
        renderEntry={training => <TrainingCard training={training} me={me} />}
        renderNothing={scope => (
          <GlassCard title="Şu an açık ilan yok" icon="barbell" accent={MEADOW}>
            <Text style={modeScreenStyles.text}>
              İlk ilanı sen aç: ralli partneri, servis çalışması ya da puansız set.{' '}
              {scope !== 'all' && 'Ya da Tümü sekmesine bak.'}
            </Text>
          </GlassCard>
        )}
      />
    </ModeScreen>
  );
}

interface WayProps {
  filled?: boolean;
  icon: IconName;
  title: string;
  text: string;
  path: '/training/new' | '/create-match?friendly=1';
}

function Way({filled, icon, title, text, path}: WayProps) {
  const ink = {color: filled ? MEADOW_TEXT : '#FFFFFF'};
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.way, filled && styles.filled, pressed && styles.pressed]}
      onPress={() => router.push(path)}
    >
      <Text style={ink}>
        <Ic name={icon} size={22} />
      </Text>
      <Text style={[styles.wayTitle, ink]}>{title}</Text>
      <Text style={[styles.wayText, ink]}>{text}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  buttons: {flexDirection: 'row', gap: 10},
  way: {
    flex: 1,
    gap: 3,
    padding: 14,
    borderRadius: 20,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.4)',
    backgroundColor: 'rgba(10,13,17,0.42)',
  },
  filled: {borderColor: MEADOW, backgroundColor: MEADOW},
  pressed: {opacity: 0.85},
  wayTitle: {marginTop: 4, fontFamily: Font.bold, fontSize: 16},
  wayText: {fontFamily: Font.medium, fontSize: 12, lineHeight: 16},
});
