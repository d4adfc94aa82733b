import {StyleSheet, Text, View} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {A} from './A';
import {adminStyles} from './adminStyles';

interface Props {
  icon: IconName;
  title: string;
  sub?: string;
  onPress: () => void;
  /** "#RRGGBB" */
  tone?: string;
  /** What waits behind the row; nothing shows for 0. */
  badge?: number | string;
}

/** A row that leads to another page for operators. */
export function LinkRow({icon, title, sub, onPress, tone = A.accent2, badge}: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={({pressed}) => [styles.row, pressed && styles.pressed]}
    >
      <View style={[styles.box, {backgroundColor: `${tone}22`}]}>
        <Text style={{color: tone}}>
          <Ic name={icon} size={20} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text style={adminStyles.strong}>{title}</Text>
        {sub && (
          <Text numberOfLines={1} style={adminStyles.muted}>
            {sub}
          </Text>
        )}
      </View>
      {badge ? (
        <View style={styles.badge}>
          <Text style={styles.badgeText}>{badge}</Text>
        </View>
      ) : null}
      <Text style={styles.arrow}>
        <Ic name="chevron-forward" size={18} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    marginBottom: 10,
    padding: 12,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: A.line,
    backgroundColor: A.card,
  },
  pressed: {opacity: 0.7},
  box: {width: 40, height: 40, borderRadius: 12, alignItems: 'center', justifyContent: 'center'},
  copy: {flex: 1, minWidth: 0, gap: 2},
  badge: {
    minWidth: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 7,
    borderRadius: 12,
    backgroundColor: A.danger,
  },
  badgeText: {fontFamily: Font.black, fontSize: 12, color: '#FFFFFF'},
  arrow: {color: A.faint},
});
