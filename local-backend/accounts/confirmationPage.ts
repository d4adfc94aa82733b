import type {Service} from '../service.ts';
import {page} from './page.ts';

/** Stands for the one page of the product's site that mails lead to: it says whether the address is confirmed. */
export const confirmationPage: Service = async () =>
  page(
    'E-posta doğrulama',
    `<h1>E-posta adresin doğrulandı</h1>
<p>Artık Pelto'ya giriş yapabilirsin.</p>
<p><a class="button" href="/auth">Uygulamayı aç</a></p>
<script>
  if (location.hash.includes('error')) {
    document.querySelector('h1').textContent = 'Bağlantının süresi dolmuş';
    document.querySelector('p').textContent = 'Giriş yapmayı dene, sonra yeni bir doğrulama e-postası iste ve en son gelen bağlantıyı kullan.';
  }
  history.replaceState(null, '', location.pathname); // the session's tokens don't stay in the browser's history
</script>`,
  );
