import {memo} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {joinScores} from '@/kit/joinScores';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {openPage} from '@/kit/openPage';
import {useAsOf} from '@/kit/useNow';
import {useMember} from '@/matches/useMembers';
import {type Notification, useNotifications} from './NotificationsProvider';
import {ageText, notificationLook} from './notificationLooks';
import {SwipeToDelete} from './SwipeToDelete';

export const NotificationRow = memo(function NotificationRow({item}: {item: Notification}) {
  const markRead = useNotifications(state => state.markRead);
  const removeOne = useNotifications(state => state.removeOne);
  const actor = useMember(item.actor_id);
  const look = notificationLook(item.kind);
  const age = useAsOf(now => ageText(item.created_at, now));
  const unread = !item.read_at;

  function open() {
    markRead(item.id);
    if (item.link) openPage(item.link);
  }
  return (
    <SwipeToDelete
      accessibilityLabel={`${unread ? 'Okunmadı: ' : ''}${item.title}. ${item.body}`}
      onPress={open}
      onDelete={() => removeOne(item.id)}
    >
      <View>
        <MemberPhoto
          name={actor ? actor.name : 'Pelto'}
          url={actor?.avatarUrl ?? null}
          size={46}
          style={unread && styles.ring}
        />
        <View style={[styles.kind, {backgroundColor: look.color}]}>
          <Text style={styles.kindIcon}>
            <Ic name={look.icon} size={11} />
          </Text>
        </View>
      </View>
      <View style={styles.copy}>
        <Text numberOfLines={2} style={[styles.title, unread && styles.unread]}>
          {item.title}
        </Text>
        {item.body !== '' && (
          <Text numberOfLines={2} style={styles.body}>
            {joinScores(item.body)}
          </Text>
        )}
        <Text style={styles.age}>{age}</Text>
      </View>
      {unread && <View style={styles.dot} />}
    </SwipeToDelete>
  );
});

const styles = StyleSheet.create({
  ring: {outlineWidth: 2, outlineOffset: 2, outlineColor: color.accent, outlineStyle: 'solid'},
  kind: {
    position: 'absolute',
    left: 29,
    top: 29,
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderColor: color.page,
  },
  kindIcon: {color: color.onAccent},
  copy: {flex: 1, minWidth: 0},
  title: {fontFamily: Font.semibold, fontSize: 15.5, lineHeight: 20, color: color.text},
  unread: {fontFamily: Font.bold},
  body: {fontFamily: Font.regular, fontSize: 14, lineHeight: 19, color: color.soft},
  age: {fontFamily: Font.regular, fontSize: 12.5, lineHeight: 18, color: color.faint, marginTop: 1},
  dot: {width: 9, height: 9, borderRadius: 5, alignSelf: 'center', backgroundColor: color.accent},
});
