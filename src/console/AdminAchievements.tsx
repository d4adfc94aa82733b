import {useState} from 'react';
import {ActivityIndicator, StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {BinButton} from '@/admin/BinButton';
import {Card} from '@/admin/Card';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {Ic, type IconName} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';
import {ACHIEVEMENT_ICONS, type Achievement, useAchievements} from '@/ranking/achievements';

/** A member's showcase. Operators add entries by hand and remove those; what was won in tournaments stays. */
export function AdminAchievements({userId}: {userId: string}) {
  const {list, reload} = useAchievements(userId);
  const {write, busy} = useWrites();
  const [title, setTitle] = useState('');
  const [detail, setDetail] = useState('');
  const [icon, setIcon] = useState<IconName>('trophy');

  async function add() {
    const name = title.trim();
    if (name.length < 2) return showAlert('Başarım', 'Başarım adı en az 2 harf olmalı.');
    const added = await write(
      'add',
      {title: 'Başarım', missing: 'Başarımlar henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).'},
      backend =>
        backend.rpc('admin_add_achievement', {p_user: userId, p_title: name, p_detail: detail.trim(), p_icon: icon}),
    );
    if (!added) return;
    setTitle('');
    setDetail('');
    reload();
  }
  function remove(entry: Achievement) {
    ask('Başarımı kaldır', `"${entry.title}" kaldırılsın mı?`, 'Kaldır', async () => {
      await write(entry.id, {title: 'Başarım'}, backend => backend.rpc('admin_remove_achievement', {p_id: entry.id}));
      reload();
    });
  }
  return (
    <>
      <SectionLabel>BAŞARIMLAR</SectionLabel>
      <Card style={styles.card}>
        {!list && <ActivityIndicator color={A.accent} />}
        {list?.length === 0 && (
          <Text style={adminStyles.muted}>
            Henüz başarım yok. Turnuva şampiyonlukları otomatik eklenir (+300 puan).
          </Text>
        )}
        {list?.map(entry => (
          <Entry key={entry.id} entry={entry} onRemove={() => remove(entry)} />
        ))}
        <Text style={adminStyles.label}>ELLE BAŞARIM EKLE</Text>
        <TextField value={title} onChangeText={setTitle} maxLength={80} placeholder="ör. Kasım ayının oyuncusu" />
        <TextField value={detail} onChangeText={setDetail} maxLength={200} placeholder="Açıklama (isteğe bağlı)" />
        <View role="radiogroup" style={adminStyles.wrapRow}>
          {ACHIEVEMENT_ICONS.map(({value, label}) => (
            <Pressable
              key={value}
              accessibilityRole="radio"
              accessibilityState={{checked: value === icon, selected: value === icon}}
              style={[adminStyles.chip, value === icon && adminStyles.chipOn]}
              onPress={() => setIcon(value)}
            >
              <Text style={[adminStyles.chipText, value === icon && adminStyles.chipTextOn]}>
                <Ic name={value} size={14} /> {label}
              </Text>
            </Pressable>
          ))}
        </View>
        <AdminButton icon="add-circle-outline" label="Başarım ekle" busy={busy('add')} onPress={add} />
      </Card>
    </>
  );
}

function Entry({entry, onRemove}: {entry: Achievement; onRemove: () => void}) {
  const won = entry.kind === 'tournament';
  return (
    <View style={adminStyles.row}>
      <Text style={{color: won ? '#FFD54A' : A.accent}}>
        <Ic name={entry.icon as IconName} size={20} />
      </Text>
      <View style={adminStyles.fill}>
        <Text numberOfLines={2} style={adminStyles.strong}>
          {entry.title}
        </Text>
        <Text style={adminStyles.muted}>
          {[won ? 'Turnuva · otomatik' : 'Elle eklendi', entry.detail].filter(Boolean).join(' · ')}
        </Text>
      </View>
      {entry.kind === 'manual' && <BinButton label="Başarımı kaldır" onPress={onRemove} />}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {gap: 10},
});
