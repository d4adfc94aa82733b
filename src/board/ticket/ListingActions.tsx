import {StyleSheet, View} from 'react-native';
import {useMemberId} from '@/account/useMemberId';
import {useBoardControls} from '@/board/BoardControls';
import {type BoardTicket, isDemo} from '@/board/rows/BoardTicket';
import {color} from '@/kit/color';
import {GlassAction} from '@/kit/GlassAction';
import {Ic} from '@/kit/Ic';

/** What can be done with a listing that still takes players. */
export function ListingActions({card}: {card: BoardTicket}) {
  const me = useMemberId();
  const {openSheet} = useBoardControls();
  const {open, postId, managerId} = card;
  if (!open || isDemo(postId)) return null;
  const manages = open.owner || managerId === me;
  return (
    <View style={styles.row}>
      <GlassAction
        solid
        color={color.accent}
        icon={<Ic name="person-add" />}
        label="Davet et"
        accessibilityLabel="Maça arkadaşını davet et"
        style={styles.action}
        onPress={() => openSheet('invite', card)}
      />
      {manages && (
        <GlassAction
          color="#FFFFFF"
          icon={<Ic name="settings" />}
          label="Yönet"
          accessibilityLabel="İlanı yönet"
          style={styles.action}
          onPress={() => openSheet('owner', card)}
        />
      )}
      {manages && open.pickMode === 'manual' && (
        <GlassAction
          color="#FF9F43"
          icon={<Ic name="people" />}
          label="Oyuncu seç"
          accessibilityLabel="Oyuncularını seç"
          style={styles.action}
          onPress={() => openSheet('pick', card)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', flexWrap: 'wrap', gap: 8, paddingHorizontal: 14, paddingBottom: 14},
  action: {flexGrow: 1, paddingHorizontal: 8, height: 38, boxShadow: 'none'}, // a row of glowing buttons would outshine the matches
});
