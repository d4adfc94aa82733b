import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import type {AuthResult} from './accountOperations';

export function confirmSignOut(signOut: () => void) {
  ask(
    'Çıkış yapılsın mı?',
    'Hesabından çıkış yapılacak. Tekrar girmek için e-posta ve şifren gerekecek.',
    'Çıkış yap',
    signOut,
  );
}

export function confirmDeleteAccount(deleteAccount: () => Promise<AuthResult>) {
  async function run() {
    const {error} = await deleteAccount();
    if (error) showAlert('Hesap silinemedi', error);
    else showAlert('Hesabın silindi', 'PELTO’yu kullandığın için teşekkürler.');
  }
  const askAgain = () => ask('Emin misin?', 'Bu işlem geri alınamaz.', 'Hesabımı sil', run);
  ask(
    'Hesabın silinsin mi?',
    'Profilin, fotoğrafın, mesajların, takiplerin, maç ilanların ve maç kayıtların kalıcı olarak silinecek. Bu işlem geri alınamaz.',
    'Devam',
    askAgain,
  );
}
