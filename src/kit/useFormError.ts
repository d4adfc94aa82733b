import {useNavigation} from 'expo-router';
import {useState} from 'react';
import {showAlert} from './showAlert';

/** What keeps a form from being saved. It stands in the form; whoever has gone on meanwhile reads it in an alert with this title. */
export function useFormError(title: string) {
  const {isFocused} = useNavigation();
  const [error, setError] = useState<string | null>(null);
  const tell = (sentence: string | null) =>
    sentence === null || isFocused() ? setError(sentence) : showAlert(title, sentence);
  return [error, tell] as const;
}
