import type {PropsWithChildren} from 'react';
import {ScrollView, StyleSheet, Text, View} from 'react-native';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {GlassSheet} from '@/kit/GlassSheet';
import {Ic, type IconName} from '@/kit/Ic';
import {MemberPhoto} from '@/kit/MemberPhoto';
import {Pressable} from '@/kit/Pressable';
import {Sheet} from '@/kit/Sheet';
import {useMatches} from '@/matches/MatchesProvider';

export interface MenuEntry {
  icon: IconName;
  title: string;
  /** What is set now, at the right. */
  value?: string | null;
  onPress: () => void;
}

export interface MenuGroup {
  label: string;
  entries: MenuEntry[];
}

interface Props {
  visible: boolean;
  onClose: () => void;
  onDismiss: () => void;
  caption: string;
  /** Those without entries don't show. */
  groups: MenuGroup[];
}

/** A list of what the member can change or open, under their name. */
export function MenuSheet({visible, onClose, onDismiss, caption, groups, children}: PropsWithChildren<Props>) {
  const {bottom} = useSafeAreaInsets();
  const name = useMatches(state => state.playerName);
  const photo = useMatches(state => state.currentPlayerAvatarUri);
  return (
    <Sheet visible={visible} onClose={onClose} onDismiss={onDismiss}>
      <GlassSheet
        title={name}
        subtitle={caption}
        icon={<MemberPhoto name={name} url={photo} size={40} />}
        onClose={onClose}
        style={styles.sheet}
      >
        <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={{paddingBottom: bottom + 20}}>
          {groups.map(
            ({label, entries}) =>
              entries.length > 0 && (
                <View key={label}>
                  <Text style={styles.label}>{label}</Text>
                  <View style={styles.group}>
                    {entries.map((entry, place) => (
                      <MenuItem key={entry.title} {...entry} last={place === entries.length - 1} />
                    ))}
                  </View>
                </View>
              ),
          )}
          {children}
        </ScrollView>
      </GlassSheet>
    </Sheet>
  );
}

function MenuItem({icon, title, value, last, onPress}: MenuEntry & {last: boolean}) {
  return (
    <Pressable
      accessibilityRole="button"
      style={({pressed}) => [styles.item, !last && styles.divided, pressed && styles.pressed]}
      onPress={onPress}
    >
      <View style={styles.icon}>
        <Text style={styles.iconText}>
          <Ic name={icon} size={17} />
        </Text>
      </View>
      <Text numberOfLines={1} style={styles.title}>
        {title}
      </Text>
      {value && (
        <Text numberOfLines={1} style={styles.value}>
          {value}
        </Text>
      )}
      <Text style={styles.arrow}>
        <Ic name="chevron-forward" size={15} />
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  sheet: {maxHeight: '100%', paddingBottom: 0},
  label: {
    fontFamily: Font.extrabold,
    fontSize: 11,
    letterSpacing: 1.4,
    color: color.faint,
    marginTop: 14,
    marginBottom: 8,
    marginLeft: 4,
  },
  group: {
    overflow: 'hidden',
    borderRadius: 18,
    borderWidth: 1,
    borderColor: color.line,
    backgroundColor: 'rgba(255,255,255,0.05)',
  },
  item: {minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12, paddingLeft: 10, paddingRight: 14},
  divided: {borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: color.line},
  pressed: {backgroundColor: color.fill},
  icon: {
    width: 34,
    height: 34,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(221,244,0,0.12)',
  },
  iconText: {color: color.accent},
  title: {flexGrow: 1, flexShrink: 0, fontFamily: Font.semibold, fontSize: 15.5, color: color.text},
  value: {flexShrink: 1, minWidth: 0, fontFamily: Font.medium, fontSize: 13.5, color: color.faint},
  arrow: {color: color.faint},
});
