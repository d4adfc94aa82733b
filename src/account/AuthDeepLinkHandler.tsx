import {useLinkingURL} from 'expo-linking';
import {router} from 'expo-router';
import {useEffect, useRef, useState} from 'react';
import {supabase} from '@/backend/client';
import {showAlert} from '@/kit/showAlert';
import {readItem, writeItem} from '@/kit/storage';
import {readAuthLink, type SessionTokens} from './authLink';

/** Signs in whoever opens the app through a link from the accounts service's mails, each link once. */
export function AuthDeepLinkHandler() {
  const link = useLinkingURL();
  const handled = useRef(new Set<string>());
  const [recovered, setRecovered] = useState<string>();

  useEffect(() => {
    if (!link || !supabase || handled.current.has(link)) return;
    const found = readAuthLink(link);
    if (!found) return;
    handled.current.add(link);
    if (found.kind === 'error') {
      showAlert(
        found.expired ? 'Bağlantının süresi dolmuş' : 'Bağlantı açılamadı',
        'Lütfen yeniden şifre sıfırlama bağlantısı iste ve sadece en son gelen e-postadaki bağlantıyı kullan.',
      );
      return;
    }
    signIn(found.tokens).then(answer => {
      if (answer?.error) showAlert('Bağlantı açılamadı', 'Lütfen yeniden şifre sıfırlama bağlantısı iste.');
      else if (answer && found.recovery) setRecovered(link);
    });
  }, [link]);

  // Only now has the app left what another member had open.
  useEffect(() => {
    if (recovered) router.replace('/reset-password');
  }, [recovered]);

  return null;
}

const LAST_USED = 'pelto-auth-link';

/**
 * Null for tokens that this device has used: a phone that ended the app meanwhile starts it with the same link once more,
 * and tokens that are used twice end the session.
 */
async function signIn(tokens: SessionTokens) {
  const mark = tokens.access_token.slice(-16);
  if (!supabase || (await readItem(LAST_USED)) === mark) return null;
  const answer = await supabase.auth.setSession(tokens);
  if (!answer.error) writeItem(LAST_USED, mark);
  return answer;
}
