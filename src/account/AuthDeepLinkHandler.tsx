import {useLinkingURL} from 'expo-linking';
import {router} from 'expo-router';
import {useEffect, useRef, useState} from 'react';
import {supabase} from '@/backend/client';
import {showAlert} from '@/kit/showAlert';
import {readAuthLink} from './authLink';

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
    supabase.auth.setSession(found.tokens).then(({error}) => {
      if (error) showAlert('Bağlantı açılamadı', 'Lütfen yeniden şifre sıfırlama bağlantısı iste.');
      else if (found.recovery) setRecovered(link);
    });
  }, [link]);

  // Only now has the app left what another member had open.
  useEffect(() => {
    if (recovered) router.replace('/reset-password');
  }, [recovered]);

  return null;
}
