import {useRef, useState} from 'react';
import {StyleSheet, Text, TextInput, View} from 'react-native';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {useFocusedField} from '@/kit/FormScroll';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {useOthersSearch} from '@/matches/useMemberSearch';
import {useMembers} from '@/matches/useMembers';
import {MemberLine} from '@/social/MemberLine';
import {FormRow} from './FormRow';
import {MOST_TAGS} from './feedPosts';

interface Props {
  ids: string[];
  onChange: (ids: string[]) => void;
}

/** Whom a post names: a search that opens on demand, and the chosen members. */
export function TagPicker({ids, onChange}: Props) {
  const {members} = useMembers(ids);
  const [open, setOpen] = useState(false);
  const field = useRef<TextInput>(null);
  const tellForm = useFocusedField();
  const [search, setSearch] = useState('');
  const {hits, note} = useOthersSearch(search, ids);

  function add(id: string) {
    if (ids.length >= MOST_TAGS) return;
    onChange([...ids, id]);
    setSearch('');
  }
  return (
    <View style={styles.picker}>
      <FormRow
        icon="person-add-outline"
        label="Kişi etiketle"
        note={ids.length > 0 ? `${ids.length} kişi` : undefined}
        expanded={open}
        onPress={() => setOpen(!open)}
      />
      <View style={styles.chips}>
        {members.map(({id, name}) => (
          <Pressable
            key={id}
            accessibilityRole="button"
            accessibilityLabel={`${name} etiketini kaldır`}
            style={styles.chip}
            onPress={() => onChange(ids.filter(other => other !== id))}
          >
            <Text numberOfLines={1} style={styles.chipText}>
              {`${name}  `}
              <Ic name="close" size={13} />
            </Text>
          </Pressable>
        ))}
      </View>
      {open && (
        <View style={styles.area}>
          <View style={styles.search}>
            <Text style={styles.icon}>
              <Ic name="search" size={17} />
            </Text>
            <TextInput
              ref={field}
              onFocus={() => tellForm(field)}
              onBlur={() => tellForm(null)}
              accessibilityLabel="Etiketlenecek kişiyi ara"
              autoCapitalize="none"
              autoCorrect={false}
              placeholder="İsim veya @kullanıcıadı ara"
              placeholderTextColor={color.faint}
              value={search}
              onChangeText={setSearch}
              style={styles.input}
            />
          </View>
          {hits.slice(0, 6).map(({id, name, username, district, avatarUrl}) => (
            <Pressable key={id} accessibilityRole="button" style={styles.row} onPress={() => add(id)}>
              <MemberLine name={name} photo={avatarUrl} detail={username ? `@${username} · ${district}` : district} />
            </Pressable>
          ))}
          {note && <Text style={styles.none}>{note}</Text>}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  picker: {gap: 10},
  chips: {flexDirection: 'row', flexWrap: 'wrap', gap: 8},
  chip: {
    maxWidth: '100%',
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 18,
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  chipText: {fontFamily: Font.semibold, fontSize: 14, color: color.accent},
  area: {paddingHorizontal: 14, paddingVertical: 10, borderRadius: 18, backgroundColor: color.card},
  search: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 46,
    paddingHorizontal: 14,
    borderRadius: 23,
    backgroundColor: color.fill,
  },
  icon: {color: color.faint},
  input: {flex: 1, height: 46, fontFamily: Font.regular, fontSize: 16, color: color.text, outlineWidth: 0},
  row: {flexDirection: 'row'},
  none: {fontFamily: Font.regular, fontSize: 15, color: color.faint, textAlign: 'center', paddingVertical: 18},
});
