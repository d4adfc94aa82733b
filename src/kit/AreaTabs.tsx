import {type ColorValue, StyleSheet, Text, View} from 'react-native';
import type {AreaScope, Place} from './areaScope';
import {Font} from './Font';
import {Pressable} from './Pressable';

interface Props {
  home: Place;
  scope: AreaScope;
  onChange: (scope: AreaScope) => void;
  accent: ColorValue;
  accentText: ColorValue;
}

/** Three tabs: the member's district, their city, everywhere. */
export function AreaTabs({home, scope, onChange, accent, accentText}: Props) {
  const tabs: [AreaScope, string][] = [
    ['district', home.district || 'Semtim'],
    ['city', home.city || 'Şehrim'],
    ['all', 'Tümü'],
  ];
  return (
    <View role="tablist" style={styles.tabs}>
      {tabs.map(([value, label]) => {
        const selected = value === scope;
        return (
          <Pressable
            key={value}
            accessibilityRole="tab"
            accessibilityState={{selected}}
            style={[styles.tab, selected && {backgroundColor: accent, borderColor: accent}]}
            onPress={() => onChange(value)}
          >
            <Text numberOfLines={1} style={[styles.label, selected && {color: accentText}]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  tabs: {flexDirection: 'row', gap: 8},
  tab: {
    flex: 1,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 8,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.24)',
    backgroundColor: 'rgba(10,13,17,0.42)',
  },
  label: {fontFamily: Font.semibold, fontSize: 14, color: '#FFFFFF'},
});
