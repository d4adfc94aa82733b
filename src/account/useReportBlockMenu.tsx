import {type ReactNode, useState} from 'react';
import {ask} from '@/kit/ask';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {useBlocks} from './BlocksProvider';
import {ReportModal, type ReportTarget} from './ReportModal';

/**
 * The menu with which a member complains about another one or blocks them. Put `modal` into the screen and call `open`
 * from its button. Pass no target for what is the viewer's own. `afterBlock` leaves a screen that shows the blocked member.
 */
export function useReportBlockMenu(
  target: ReportTarget | null | undefined,
  {afterBlock}: {afterBlock?: () => void} = {},
): {open: () => void; modal: ReactNode} {
  const {block, unblock, iBlocked} = useBlocks();
  const [isReporting, setIsReporting] = useState(false);
  const onceInFront = useOnceInFront();
  if (!target) return {open: () => {}, modal: null};
  const {id, name} = target;

  async function blockNow() {
    const {error} = await block(id);
    if (error) {
      showAlert('Engellenemedi', error);
      return;
    }
    showAlert(
      'Engellendi',
      `${name} artık sana mesaj atamaz; birbirinizi listelerde görmeyeceksiniz. Engeli Profil sekmesindeki menüden, Engellenen kullanıcılar'dan kaldırabilirsin.`,
    );
    if (afterBlock) onceInFront(afterBlock);
  }

  const askToBlock = () =>
    ask(
      `${name} engellensin mi?`,
      `${name} sana mesaj atamayacak, ilanlarını ve profilini görmeyeceksin; takipleriniz kaldırılacak.`,
      'Engelle',
      blockNow,
    );

  async function unblockNow() {
    const {error} = await unblock(id);
    if (error) showAlert('Engel kaldırılamadı', error);
    else showAlert('Engel kaldırıldı', `${name} ile tekrar etkileşime geçebilirsin.`);
  }

  const open = () =>
    showAlert(name, undefined, [
      {text: 'Şikâyet et', onPress: () => setIsReporting(true)},
      iBlocked(id)
        ? {text: 'Engeli kaldır', onPress: unblockNow}
        : {text: 'Engelle', style: 'destructive', onPress: askToBlock},
      {text: 'Vazgeç', style: 'cancel'},
    ]);

  const close = () => setIsReporting(false);
  return {open, modal: <ReportModal visible={isReporting} target={target} onClose={close} onBlock={askToBlock} />};
}
