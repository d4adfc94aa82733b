import {StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {sheetStyles} from './sheetStyles';

interface Props {
  /** "05.11.2026 · 19:00–20:00" */
  title: string;
  onEdit: () => void;
  onDelete: () => void;
}

/** What the owner of an open listing can do with it. */
export function OwnerMenu({title, onEdit, onDelete}: Props) {
  const insets = useSafeAreaInsets();
  return (
    <View style={[sheetStyles.sheet, {paddingBottom: insets.bottom + 16}]}>
      <View style={sheetStyles.handle} />
      <Text style={sheetStyles.kicker}>İLANINI YÖNET</Text>
      <Text role="heading" style={sheetStyles.title}>
        {title}
      </Text>
      <Item icon="calendar" label="Tarihi ve saati değiştir" detail="Katılanlara bildirim gider" onPress={onEdit} />
      <Item icon="location" label="Kortu ve ücreti düzenle" detail="Kort adı, kort alındı, ücret" onPress={onEdit} />
      <Item danger icon="trash" label="İlanı sil" detail="İlan kaldırılır, geri alınamaz" onPress={onDelete} />
    </View>
  );
}

interface ItemProps {
  icon: IconName;
  label: string;
  detail: string;
  danger?: boolean;
  onPress: () => void;
}

function Item({icon, label, detail, danger = false, onPress}: ItemProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      style={({pressed}) => [styles.item, danger && styles.danger, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={[styles.badge, danger && styles.dangerBadge]}>
        <Text style={danger ? styles.pink : styles.lime}>
          <Ic name={icon} size={18} />
        </Text>
      </View>
      <View style={styles.copy}>
        <Text style={[styles.label, danger && styles.pink]}>{label}</Text>
        <Text style={styles.detail}>{detail}</Text>
      </View>
      <Text style={styles.forward}>
        <Ic name="chevron-forward" size={16} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  item: {
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 12,
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: color.fill,
  },
  danger: {borderColor: 'rgba(255,122,138,0.45)', backgroundColor: 'rgba(255,122,138,0.08)'},
  pressed: {transform: [{scale: 0.98}]},
  badge: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  dangerBadge: {backgroundColor: 'rgba(255,122,138,0.16)'},
  lime: {color: color.accent},
  pink: {color: '#FF7A8A'},
  copy: {flex: 1, minWidth: 0, gap: 1},
  label: {fontFamily: Font.bold, fontSize: 15.5, lineHeight: 20, color: color.text},
  detail: {fontFamily: Font.regular, fontSize: 13, lineHeight: 17, color: color.faint},
  forward: {color: color.faint},
});
