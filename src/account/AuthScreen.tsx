import {StatusBar} from 'expo-status-bar';
import {useState} from 'react';
import {StyleSheet, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {type AuthMode, SignInForm} from './SignInForm';
import {SignUpFlow} from './SignUpFlow';
import {Welcome} from './Welcome';
import {WelcomeBackground} from './WelcomeBackground';

/** Where visitors come in. Signing in leads on by itself. */
export function AuthScreen() {
  const [mode, setMode] = useState<AuthMode>('welcome');
  const [email, setEmail] = useState('');
  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <WelcomeBackground dim={mode !== 'welcome'} />
      <SafeAreaView style={styles.content}>
        {mode === 'welcome' && <Welcome onSignUp={() => setMode('signUp')} onSignIn={() => setMode('signIn')} />}
        {mode === 'signUp' && (
          <SignUpFlow
            onExit={() => setMode('welcome')}
            onSignIn={address => {
              setEmail(address);
              setMode('signIn');
            }}
          />
        )}
        {(mode === 'signIn' || mode === 'reset') && (
          <SignInForm key={mode} mode={mode} initialEmail={email} onMode={setMode} />
        )}
      </SafeAreaView>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: {flex: 1, backgroundColor: '#121418'},
  // Wide windows keep the page as wide as a phone's.
  content: {flex: 1, width: '100%', maxWidth: 480, alignSelf: 'center'},
});
