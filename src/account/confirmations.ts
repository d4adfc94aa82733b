import {showAlert} from '@/kit/showAlert';
import type {AuthResult} from './accountOperations';

export function confirmSignOut(signOut: () => void) {
  showAlert('Çıkış yapılsın mı?', 'Hesabından çıkış yapılacak. Tekrar girmek için e-posta ve şifren gerekecek.', [
    {text: 'Vazgeç', style: 'cancel'},
    {text: 'Çıkış yap', style: 'destructive', onPress: signOut},
  ]);
}

export function confirmDeleteAccount(deleteAccount: () => Promise<AuthResult>) {
  async function run() {
    const {error} = await deleteAccount();
    if (error) showAlert('Hesap silinemedi', error);
    else showAlert('Hesabın silindi', 'PELTO’yı kullandığın için teşekkürler.');
  }
  const askAgain = () =>
    showAlert('Emin misin?', 'Bu işlem geri alınamaz.', [
      {text: 'Vazgeç', style: 'cancel'},
      {text: 'Hesabımı sil', style: 'destructive', onPress: run},
    ]);
  showAlert(
    'Hesabın silinsin mi?',
    'Profilin, fotoğrafın, mesajların, takiplerin, maç ilanların ve maç kayıtların kalıcı olarak silinecek. Bu işlem geri alınamaz.',
    [
      {text: 'Vazgeç', style: 'cancel'},
      {text: 'Devam', style: 'destructive', onPress: askAgain},
    ],
  );
}
