import {startTransition, useEffect, useRef, useState} from 'react';
import {StyleSheet, Text, TextInput, View} from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  /** Null once the search is closed. The list may follow later: typing never waits for it. */
  onSearch: (text: string | null) => void;
}

/** A round button that opens a search field beside it. Closing it empties the search. */
export function RankingSearch({onSearch}: Props) {
  const [open, setOpen] = useState(false);
  const [text, setText] = useState('');
  const field = useRef<TextInput>(null);
  const still = useReducedMotion();
  const progress = useSharedValue(0);

  useEffect(() => {
    const duration = still ? 0 : open ? 300 : 220;
    progress.set(withTiming(open ? 1 : 0, {duration, easing: Easing.out(Easing.cubic)}));
    if (!open) return;
    const timer = setTimeout(() => field.current?.focus(), 120);
    return () => clearTimeout(timer);
  }, [open, still, progress]);

  function search(typed: string) {
    setText(typed);
    startTransition(() => onSearch(typed));
  }

  function press() {
    setOpen(!open);
    setText('');
    startTransition(() => onSearch(open ? null : ''));
    if (open) field.current?.blur();
  }

  const opening = useAnimatedStyle(() => ({
    width: 190 * progress.get(),
    opacity: interpolate(progress.get(), [0, 0.35], [0, 1], 'clamp'),
    paddingLeft: 12 * progress.get(),
  }));
  const lens = useAnimatedStyle(() => ({
    opacity: 1 - progress.get(),
    transform: [{rotate: `${90 * progress.get()}deg`}, {scale: 1 - 0.4 * progress.get()}],
  }));
  const cross = useAnimatedStyle(() => ({
    opacity: progress.get(),
    transform: [{rotate: `${90 * (progress.get() - 1)}deg`}, {scale: 0.6 + 0.4 * progress.get()}],
  }));
  return (
    <View style={styles.search}>
      <Animated.View aria-hidden={!open} style={[styles.field, {pointerEvents: open ? 'auto' : 'none'}, opening]}>
        <Text style={styles.faint}>
          <Ic name="search" size={14} />
        </Text>
        <TextInput
          ref={field}
          value={text}
          onChangeText={search}
          placeholder="Oyuncu ara"
          accessibilityLabel="Oyuncu ara"
          placeholderTextColor={color.faint}
          selectionColor={color.accent}
          cursorColor={color.accent}
          returnKeyType="search"
          tabIndex={open ? 0 : -1}
          style={styles.input}
        />
      </Animated.View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={open ? 'Aramayı kapat' : 'Oyuncu ara'}
        hitSlop={4}
        style={styles.button}
        onPress={press}
      >
        <Animated.View style={[styles.icon, lens]}>
          <Text style={styles.white}>
            <Ic name="search" size={19} />
          </Text>
        </Animated.View>
        <Animated.View style={[styles.icon, cross]}>
          <Text style={styles.white}>
            <Ic name="close" size={21} />
          </Text>
        </Animated.View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  search: {flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: 8},
  field: {
    flexShrink: 1, // on small phones beside the filters
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    overflow: 'hidden',
    borderRadius: 20,
    backgroundColor: color.fill,
  },
  input: {
    flex: 1,
    minWidth: 0,
    height: 40,
    paddingVertical: 0,
    fontFamily: Font.medium,
    fontSize: 15,
    color: color.text,
    outlineWidth: 0,
  },
  faint: {color: color.faint},
  button: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: color.fill,
  },
  icon: {position: 'absolute'},
  white: {color: color.text},
});
