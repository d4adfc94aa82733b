import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {PromptCard} from '@/account/PromptCard';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {LimePill} from '@/kit/LimePill';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import type {Notification} from '@/social/NotificationsProvider';
import type {MatchAlert} from './matchAlerts';

interface Props {
  alert: MatchAlert;
  notification: Notification;
  onAction: () => void;
  onLater: () => void;
}

/** One notification about a match, in front of everything else. */
export function MatchAlertCard({alert, notification, onAction, onLater}: Props) {
  const {icon, eyebrow, action, lead, steps} = alert;
  return (
    <Modal transparent animationType="fade" statusBarTranslucent navigationBarTranslucent onRequestClose={onLater}>
      <PromptCard style={styles.card}>
        <View style={styles.court}>
          <View style={styles.net} />
        </View>
        <ScrollView style={styles.scroll} contentContainerStyle={styles.copy} showsVerticalScrollIndicator={false}>
          <View style={styles.badge}>
            <Text style={styles.icon}>
              <Ic name={icon} size={32} />
            </Text>
          </View>
          <Text style={styles.eyebrow}>{eyebrow}</Text>
          <Text role="heading" style={styles.title}>
            {alert.title ?? notification.title}
          </Text>
          {lead && <Text style={styles.lead}>{lead}</Text>}
          {steps?.map((step, place) => (
            <View key={step} style={styles.step}>
              <Text style={styles.number}>{place + 1}</Text>
              <Text style={styles.stepText}>{step}</Text>
            </View>
          ))}
          {notification.body !== '' && <Text style={lead ? styles.smallBody : styles.lead}>{notification.body}</Text>}
        </ScrollView>
        <View style={styles.foot}>
          <LimePill onPress={onAction}>
            <Ic name="tennisball" size={16} />
            {`  ${action}`}
          </LimePill>
          <Pressable accessibilityRole="button" style={styles.later} onPress={onLater}>
            <Text style={styles.laterText}>Daha sonra</Text>
          </Pressable>
        </View>
      </PromptCard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  card: {maxWidth: 420},
  court: {
    position: 'absolute',
    top: -70,
    right: -90,
    width: 260,
    height: 180,
    borderWidth: 3,
    borderColor: 'rgba(221,244,0,0.09)',
    transform: [{rotate: '-18deg'}],
    pointerEvents: 'none',
  },
  net: {position: 'absolute', left: 127, top: 0, bottom: 0, width: 3, backgroundColor: 'rgba(221,244,0,0.09)'},
  scroll: {flexGrow: 0, flexShrink: 1},
  copy: {alignItems: 'center', gap: 8, paddingTop: 28, paddingBottom: 14, paddingHorizontal: 22},
  badge: {
    width: 72,
    height: 72,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: 6,
    borderRadius: 36,
    backgroundColor: color.accent,
    boxShadow: '0px 0px 30px rgba(221,244,0,0.3)',
  },
  icon: {color: color.onAccent},
  eyebrow: {fontFamily: Font.black, fontSize: 12, letterSpacing: 1.6, color: color.accent},
  title: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 27,
    lineHeight: 31,
    textAlign: 'center',
    color: color.text,
  },
  lead: {fontFamily: Font.medium, fontSize: 15.5, lineHeight: 22, textAlign: 'center', color: color.soft},
  smallBody: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, textAlign: 'center', color: color.faint},
  step: {alignSelf: 'stretch', flexDirection: 'row', alignItems: 'center', gap: 12, marginTop: 4},
  number: {
    width: 26,
    height: 26,
    overflow: 'hidden',
    borderRadius: 13,
    fontFamily: Font.black,
    fontSize: 13.5,
    lineHeight: 26,
    textAlign: 'center',
    color: color.accent,
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  stepText: {flex: 1, fontFamily: Font.medium, fontSize: 14.5, lineHeight: 20, color: color.soft},
  foot: {paddingTop: 4, paddingHorizontal: 20, paddingBottom: 10},
  later: {minHeight: 48, alignItems: 'center', justifyContent: 'center'},
  laterText: {fontFamily: Font.semibold, fontSize: 15.5, color: color.soft},
});
