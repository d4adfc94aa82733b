import {router} from 'expo-router';
import {useRef, useState} from 'react';
import {StyleSheet, Text, type TextInput, View} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {upper} from '@/kit/upper';
import {onlyCode} from './accountRules';
import {EMAIL_INPUT_PROPS} from './emailInput';
import {PasswordInput} from './PasswordInput';
import {onlyDigits, PASSWORD_HINT, PIN_INPUT_PROPS} from './passwordRules';
import type {ChangeAnswers, SignUpAnswers} from './signUpAnswers';

interface Props {
  answers: SignUpAnswers;
  onChange: ChangeAnswers;
  onSubmit: () => void;
}

export function AccountFields({answers, onChange, onSubmit}: Props) {
  const email = useRef<TextInput>(null);
  const password = useRef<TextInput>(null);
  const [inviteOpen, setInviteOpen] = useState(false);
  return (
    <>
      <Text style={[bigStyles.label, styles.first]}>KULLANICI ADI</Text>
      <View style={styles.username}>
        <Text style={styles.at}>@</Text>
        <BigInput
          accessibilityLabel="Kullanıcı adı"
          placeholder="kullaniciadi"
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="username"
          textContentType="username"
          returnKeyType="next"
          value={answers.username}
          // A small İ is an i with a dot of its own, which nobody sees.
          onChangeText={text =>
            onChange({username: text.toLowerCase().replace(/\s|\u0307/g, ''), usernameEdited: true})
          }
          onSubmitEditing={() => email.current?.focus()}
          style={styles.grow}
        />
      </View>

      <Text style={bigStyles.label}>E-POSTA</Text>
      <BigInput
        {...EMAIL_INPUT_PROPS}
        ref={email}
        autoFocus
        returnKeyType="next"
        value={answers.email}
        onChangeText={text => onChange({email: text})}
        onSubmitEditing={() => password.current?.focus()}
      />

      <Text style={bigStyles.label}>ŞİFRE · {upper(PASSWORD_HINT)}</Text>
      <PasswordInput
        {...PIN_INPUT_PROPS}
        ref={password}
        accessibilityLabel="Şifre"
        returnKeyType="done"
        value={answers.password}
        onChangeText={text => onChange({password: onlyDigits(text)})}
        onSubmitEditing={onSubmit}
      />

      <Pressable
        accessibilityRole="button"
        accessibilityState={{expanded: inviteOpen}}
        onPress={() => setInviteOpen(!inviteOpen)}
        style={styles.invite}
      >
        <Text style={styles.inviteText}>Davet kodun var mı?</Text>
        <Text style={styles.inviteText}>
          <Ic name={inviteOpen ? 'chevron-up' : 'add'} size={20} />
        </Text>
      </Pressable>
      {inviteOpen && (
        <BigInput
          autoFocus
          accessibilityLabel="Davet kodu"
          placeholder="ABC123"
          autoCapitalize="characters"
          autoCorrect={false}
          autoComplete="off"
          value={answers.inviteCode}
          onChangeText={text => onChange({inviteCode: onlyCode(text)})}
          onSubmitEditing={onSubmit}
        />
      )}

      <Text style={styles.consent}>
        E-postana bir doğrulama bağlantısı göndereceğiz. Hesap oluşturarak{' '}
        <Text role="link" style={styles.link} onPress={() => router.push('/legal/terms')}>
          Kullanım Şartları
        </Text>
        ’nı ve{' '}
        <Text role="link" style={styles.link} onPress={() => router.push('/legal/privacy')}>
          Gizlilik Politikası
        </Text>
        ’nı kabul etmiş olursun.
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  first: {marginTop: 0},
  username: {flexDirection: 'row', alignItems: 'center', gap: 4},
  at: {fontFamily: Font.extrabold, fontSize: 26, color: color.accent},
  grow: {flex: 1, minWidth: 0},
  invite: {minHeight: 48, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginTop: 8},
  inviteText: {fontFamily: Font.semibold, fontSize: 15, color: color.soft},
  consent: {fontFamily: Font.regular, fontSize: 13, lineHeight: 20, color: color.faint, marginTop: 4},
  link: {fontFamily: Font.semibold, color: color.text, textDecorationLine: 'underline'},
});
