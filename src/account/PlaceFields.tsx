import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {featuredTennisRegions, tennisRegions} from '@/data/regions';
import {BigChip} from '@/kit/BigChip';
import {BigInput} from '@/kit/BigInput';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {namesWith} from './accountRules';

const cities = tennisRegions.map(({city}) => city);

export function CityChoice({onChoose}: {onChoose: (city: string) => void}) {
  const [search, setSearch] = useState('');
  const found = search.trim() ? namesWith(search, cities).slice(0, 8) : [];
  return (
    <>
      <View style={bigStyles.chips}>
        {featuredTennisRegions.map(({city}) => (
          <BigChip key={city} label={city} selected={false} onPress={() => onChoose(city)} />
        ))}
      </View>
      <Search placeholder="Başka bir şehir ara" value={search} onChange={setSearch} />
      <Names names={found} search={search} onChoose={onChoose} />
    </>
  );
}

interface DistrictProps {
  city: string | null;
  chosen: string | null;
  onChoose: (district: string) => void;
  onChangeCity: () => void;
}

export function DistrictChoice({city, chosen, onChoose, onChangeCity}: DistrictProps) {
  const [search, setSearch] = useState('');
  const districts = tennisRegions.find(region => region.city === city)?.districts ?? [];
  return (
    <>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Şehri değiştir"
        onPress={onChangeCity}
        style={({pressed}) => [styles.city, pressed && styles.pressed]}
      >
        <Text style={styles.cityText}>
          <Ic name="location" size={15} /> {city}
          <Text style={styles.change}>{'  ·  değiştir'}</Text>
        </Text>
      </Pressable>
      <Search placeholder="Semt ara" value={search} onChange={setSearch} />
      <Names names={namesWith(search, districts)} search={search} chosen={chosen} onChoose={onChoose} />
    </>
  );
}

interface SearchProps {
  placeholder: string;
  value: string;
  onChange: (text: string) => void;
}

function Search({placeholder, value, onChange}: SearchProps) {
  return (
    <BigInput
      accessibilityLabel={placeholder}
      placeholder={placeholder}
      autoCorrect={false}
      autoComplete="off"
      returnKeyType="search"
      value={value}
      onChangeText={onChange}
      style={styles.search}
    />
  );
}

interface NamesProps {
  names: string[];
  search: string;
  chosen?: string | null;
  onChoose: (name: string) => void;
}

function Names({names, search, chosen, onChoose}: NamesProps) {
  if (!names.length && search.trim()) return <Text style={styles.none}>“{search.trim()}” bulunamadı.</Text>;
  return (
    <View>
      {names.map(name => (
        <Pressable
          key={name}
          accessibilityRole="button"
          accessibilityState={{selected: name === chosen}}
          onPress={() => onChoose(name)}
          style={({pressed}) => [bigStyles.row, pressed && styles.pressed]}
        >
          <Text style={[bigStyles.rowText, name === chosen && bigStyles.rowTextOn]}>{name}</Text>
          <Text style={bigStyles.rowArrow}>
            <Ic name="chevron-forward" size={18} />
          </Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  city: {
    alignSelf: 'flex-start',
    minHeight: 42,
    justifyContent: 'center',
    paddingHorizontal: 16,
    borderRadius: 21,
    backgroundColor: 'rgba(221,244,0,0.14)',
  },
  cityText: {fontFamily: Font.bold, fontSize: 15, color: color.accent},
  change: {fontFamily: Font.medium, color: color.soft},
  search: {fontFamily: Font.semibold, fontSize: 19},
  none: {fontFamily: Font.medium, fontSize: 15, lineHeight: 22, color: color.soft, paddingVertical: 8},
  pressed: {opacity: 0.6},
});
