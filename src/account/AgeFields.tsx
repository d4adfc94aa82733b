import {Text, View} from 'react-native';
import {BigChip} from '@/kit/BigChip';
import {bigStyles} from '@/kit/bigStyles';
import {AgeWheel} from './AgeWheel';
import {GENDERS} from './profile';
import type {ChangeAnswers, SignUpAnswers} from './signUpAnswers';

export function AgeFields({answers, onChange}: {answers: SignUpAnswers; onChange: ChangeAnswers}) {
  return (
    <>
      <AgeWheel value={answers.age} onChange={age => onChange({age})} />
      <Text style={bigStyles.hint}>Yana kaydırarak seç.</Text>
      <Text style={bigStyles.label}>CİNSİYET · İSTEĞE BAĞLI</Text>
      <View role="radiogroup" aria-label="Cinsiyet" style={bigStyles.chips}>
        {GENDERS.map(({code, label}) => (
          <BigChip
            key={label}
            label={label}
            selected={answers.gender === code}
            onPress={() => onChange({gender: code})}
          />
        ))}
      </View>
      <Text style={bigStyles.hint}>
        Kadınlar / Erkekler sıralaması, karma çiftler ve kategori turnuvaları için kullanılır.
      </Text>
    </>
  );
}
