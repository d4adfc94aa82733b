import {router} from 'expo-router';
import {useState} from 'react';
import {pickSquarePhoto} from '@/account/photos';
import {uploadPostPhoto} from '@/account/uploadPhoto';
import {useMemberId} from '@/account/useMemberId';
import {showAlert} from '@/kit/showAlert';
import {useOnceInFront} from '@/kit/useOnceInFront';
import {ChatSheet} from './ChatSheet';
import {GroupFriends} from './GroupFriends';
import {GroupMenu} from './GroupMenu';
import {GroupName} from './GroupName';
import {type ChatGroup, type ChatGroupMember, changeGroup} from './groups';

export type GroupSheetPage = 'menu' | 'friends' | 'name';

interface Props {
  visible: boolean;
  page: GroupSheetPage;
  onPage: (page: GroupSheetPage) => void;
  onClose: () => void;
  group: ChatGroup;
  members: ChatGroupMember[];
  /** Loads the group again. */
  onChanged: () => Promise<unknown>;
}

/** Who is in a group, and all that can be done with it. */
export function GroupSheet({visible, page, onPage, onClose, group, members, onChanged}: Props) {
  const me = useMemberId();
  const [photoBusy, setPhotoBusy] = useState(false);
  const {id} = group;
  const onceInFront = useOnceInFront();

  /** Resolves to whether it went through; otherwise the member has been told why. */
  async function change(write: Parameters<typeof changeGroup>[0]): Promise<boolean> {
    const refusal = await changeGroup(write);
    if (refusal) showAlert('Hata', refusal);
    else await onChanged();
    return refusal === null;
  }

  async function changePhoto() {
    if (!me || photoBusy) return;
    const photo = await pickSquarePhoto().catch(() => showAlert('Fotoğraf', 'Fotoğraf açılamadı.'));
    if (!photo) return;
    setPhotoBusy(true);
    const {url, error} = await uploadPostPhoto(me, photo);
    const changed = url && (await change(backend => backend.rpc('set_group_avatar', {p_group: id, p_url: url})));
    setPhotoBusy(false);
    if (error) showAlert('Fotoğraf', error);
    if (changed) onClose();
  }
  async function removePhoto() {
    const nothing = null as unknown as string; // the types know no empty parameter
    if (await change(backend => backend.rpc('set_group_avatar', {p_group: id, p_url: nothing}))) onClose();
  }
  async function leave() {
    const refusal = await changeGroup(backend => backend.rpc('leave_chat_group', {p_group: id}));
    if (refusal) return showAlert('Hata', refusal);
    onClose();
    onceInFront(() => router.replace('/messages'));
  }

  return (
    <ChatSheet visible={visible} onClose={onClose}>
      {page === 'menu' && (
        <GroupMenu
          group={group}
          members={members}
          photoBusy={photoBusy}
          onAdd={() => onPage('friends')}
          onRename={() => onPage('name')}
          onPhoto={changePhoto}
          onRemovePhoto={removePhoto}
          onRemove={user => change(backend => backend.rpc('remove_group_member', {p_group: id, p_user: user}))}
          onLeave={leave}
        />
      )}
      {page === 'friends' && (
        <GroupFriends
          members={members}
          onAdd={friend => change(backend => backend.rpc('add_group_members', {p_group: id, p_members: [friend]}))}
          onBack={() => onPage('menu')}
        />
      )}
      {page === 'name' && (
        <GroupName
          name={group.name}
          onSave={async name => {
            if (await change(backend => backend.rpc('rename_chat_group', {p_group: id, p_name: name}))) onClose();
          }}
        />
      )}
    </ChatSheet>
  );
}
