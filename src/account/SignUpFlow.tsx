import {type ReactNode, useRef, useState} from 'react';
import {supabase} from '@/backend/client';
import {BigInput} from '@/kit/BigInput';
import {BigStep} from '@/kit/BigStep';
import {upper} from '@/kit/upper';
import {AccountFields} from './AccountFields';
import {AgeFields} from './AgeFields';
import {useAuth} from './AuthProvider';
import {ageProblem, emailProblem, firstName, nameProblem, suggestUsername, usernameProblem} from './accountRules';
import {CityChoice, DistrictChoice} from './PlaceFields';
import {passwordProblem} from './passwordRules';
import {SignUpDone} from './SignUpDone';
import {BLANK, type ChangeAnswers, type SignUpAnswers} from './signUpAnswers';

interface Props {
  /** Back from the first question. */
  onExit: () => void;
  /** On to signing in, with the address that was just confirmed. */
  onSignIn: (email: string) => void;
}

interface Page {
  index: number;
  hello: string;
  title: string;
  hint?: string;
  content: ReactNode;
  onBack: () => void;
  onNext?: () => void;
  nextLabel?: string;
}

type Step = 'name' | 'age' | 'city' | 'district' | 'account' | 'done';

/** Opens an account in four questions. */
export function SignUpFlow({onExit, onSignIn}: Props) {
  const {signUp} = useAuth();
  const [step, setStep] = useState<Step>('name');
  const [answers, setAnswers] = useState(BLANK);
  const [error, setError] = useState<string | null>(null);
  const [busy, setBusy] = useState(false);
  const [mustConfirm, setMustConfirm] = useState(false);
  /** The account that was last asked for. Its answer may have got lost, and then it holds its username itself. */
  const sent = useRef('');
  const name = firstName(answers.fullName);

  const change: ChangeAnswers = changed => setAnswers(known => ({...known, ...changed}));
  function go(next: Step, changed: Partial<SignUpAnswers> = {}) {
    setError(null);
    change(changed);
    setStep(next);
  }

  function leaveName() {
    const problem = nameProblem(answers.fullName);
    if (problem) return setError(problem);
    go('age', answers.usernameEdited ? {} : {username: suggestUsername(answers.fullName)});
  }

  function leaveAge() {
    const problem = ageProblem(answers.age);
    if (problem) return setError(problem);
    go('city');
  }

  async function submit() {
    if (busy) return;
    const username = answers.username.trim().toLowerCase();
    const problem = usernameProblem(username) ?? emailProblem(answers.email) ?? passwordProblem(answers.password);
    setError(problem);
    if (problem) return;
    setBusy(true);
    const account = JSON.stringify([username, answers.email.trim(), answers.password]);
    // Whatever else than a clear "no" comes back, the account's creation itself decides.
    const [free, named] = await Promise.all([
      account === sent.current ? null : supabase?.rpc('username_available', {p_username: username}),
      supabase?.rpc('name_problem', {p_name: answers.fullName}),
    ]);
    if (named?.data) {
      setBusy(false);
      go('name');
      return setError(named.data);
    }
    if (free?.data === false && !free.error) {
      setBusy(false);
      return setError(`@${username} alınmış. Başka bir kullanıcı adı dene.`);
    }
    sent.current = account;
    const result = await signUp({...answers, username});
    setBusy(false);
    if (result.error) return setError(result.error);
    setMustConfirm(result.needsEmailConfirmation === true);
    go('done');
  }

  if (step === 'done') {
    return (
      <SignUpDone
        name={name}
        email={answers.email.trim()}
        district={answers.district}
        mustConfirm={mustConfirm}
        onSignIn={onSignIn}
      />
    );
  }

  const pages: Record<Exclude<Step, 'done'>, () => Page> = {
    name: () => ({
      index: 0,
      hello: 'MERHABA!',
      title: 'Önce\ntanışalım.\nAdın ne?',
      hint: 'Profilinde ve sıralamada bu isim görünecek.',
      content: (
        <BigInput
          big
          autoFocus
          accessibilityLabel="Ad Soyad"
          placeholder="Ad Soyad"
          autoCapitalize="words"
          autoComplete="name"
          textContentType="name"
          returnKeyType="next"
          value={answers.fullName}
          maxLength={80}
          onChangeText={fullName => change({fullName})}
          onSubmitEditing={leaveName}
        />
      ),
      onBack: onExit,
      onNext: leaveName,
    }),
    age: () => ({
      index: 1,
      hello: `MEMNUN OLDUM, ${upper(name)}.`,
      title: 'Kaç\nyaşındasın?',
      content: <AgeFields answers={answers} onChange={change} />,
      onBack: () => go('name'),
      onNext: leaveAge,
    }),
    city: () => ({
      index: 2,
      hello: 'KORTLARDAN KONUŞALIM.',
      title: 'Nerede\noynuyorsun?',
      hint: 'Sıralaman ve rakiplerin buna göre belirlenir.',
      content: <CityChoice onChoose={city => go('district', {city, district: null})} />,
      onBack: () => go('age'),
    }),
    district: () => ({
      index: 2,
      hello: `${upper(answers.city ?? '')}, GÜZEL SEÇİM.`,
      title: 'Hangi\nsemtte?',
      hint: 'Semt sıralamasında bu bölgede yarışacaksın.',
      content: (
        <DistrictChoice
          city={answers.city}
          chosen={answers.district}
          onChoose={district => go('account', {district})}
          onChangeCity={() => go('city', {city: null, district: null})}
        />
      ),
      onBack: () => go('city', {city: null, district: null}),
    }),
    account: () => ({
      index: 3,
      hello: `SON ADIM, ${upper(name)}.`,
      title: 'Hesabını\naçalım.',
      content: <AccountFields answers={answers} onChange={change} onSubmit={submit} />,
      onBack: () => go('district'),
      onNext: submit,
      nextLabel: 'Hesabımı oluştur',
    }),
  };
  const {content, ...page} = pages[step]();
  return (
    <BigStep {...page} stepKey={step} total={4} error={error} busy={busy}>
      {content}
    </BigStep>
  );
}
