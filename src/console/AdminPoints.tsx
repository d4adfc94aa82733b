/*
 * Takes a new score, typed or reached in steps, together with a reason, and saves it after a
 * confirmation. The entry is kept as typed text plus an offset; the resulting value, its change
 * and the content of the field are derived from these and the current points. save checks the
 * entry and asks, then send compares the stored points with the shown ones before it calls the
 * database function. The current points belong to the parent, which is told after an attempt and
 * has to pass the new ones down.
 */
import {useState} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';
import {Card} from '@/admin/Card';
import {longMoment} from '@/admin/moments';
import {SectionLabel} from '@/admin/SectionLabel';
import {TextField} from '@/admin/TextField';
import {useRead} from '@/admin/useRead';
import {useWrites} from '@/admin/useWrites';
import {ask} from '@/kit/ask';
import {Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {Pressable} from '@/kit/Pressable';
import {showAlert} from '@/kit/showAlert';

const POINT_STEPS = [-50, -10, 10, 50];
/** Without typed points the new ones follow the member's; steps are added to either. */
const UNCHANGED = {typed: null as string | null, added: 0};

interface Props {
  userId: string;
  /**
   * The points as the parent last read them: the base for the steps, and what the stored points
   * must still equal on saving.
   */
  current: number;
  /**
   * Called after an attempt whether or not it succeeded. A returned promise is awaited before the
   * entry is cleared.
   */
  onChanged: () => unknown;
}

/**
 * A negative number brings its own sign, so just the plus is added: 10 gives +10, -50 stays -50
 * and 0 stays 0.
 */
const signed = (change: number) => (change > 0 ? `+${change}` : `${change}`);

/** Sets a member's points by hand. The reason reaches the member. */
export function AdminPoints({userId, current, onChanged}: Props) {
  const {data: adjustments, refetch} = useRead(['points', userId], backend =>
    backend
      .from('admin_point_adjustments')
      .select('id, points_before, points_after, reason, created_at')
      .eq('user_id', userId)
      .order('created_at', {ascending: false})
      .limit(10),
  );
  const {write, busy} = useWrites();
  const [{typed, added}, setEntry] = useState(UNCHANGED);
  const [reason, setReason] = useState('');
  // Both null and an emptied field fall back to the current points. A typed '0' is a non-empty
  // text and counts as 0.
  const base = typed ? Number(typed) : current;
  // An emptied field means no value, not 0, and save refuses it. Otherwise the result stops at 0.
  // With 1000 points, two presses on +10 give 1000 + 20 = 1020.
  const value = typed === '' ? null : Math.max(0, base + added);
  const change = value === null ? 0 : value - current;

  function save() {
    const why = reason.trim();
    if (value === null) return showAlert('Puan', 'Yeni puanı yaz.');
    if (change === 0) return showAlert('Puan', 'Puan aynı; değişiklik yok.');
    if (why.length < 3) return showAlert('Puan', 'Sebebi yaz (en az 3 harf). Oyuncuya bildirimle gider.');
    const question = `${grouped(current)} → ${grouped(value)} (${signed(change)}). Oyuncuya bildirim gider. Emin misin?`;
    // Keeps the values from the moment save was pressed, so what gets written is what the question
    // named.
    const send = async () => {
      const saved = await write(
        'points',
        {title: 'Puan', missing: 'Puan düzenleme henüz sunucuda kurulu değil (SQL bölümünü çalıştırın).'},
        async backend => {
          const {data: latest, error} = await backend.from('profiles').select('points').eq('id', userId).single();
          if (error) return {error};
          // The operator agreed to a change from the points on screen. With 1000 shown but 1030
          // stored, writing 1050 would turn the confirmed +50 into +20, so nothing is written.
          if (latest.points !== current) {
            return {error: 'Üyenin puanı bu arada değişti. Yeni puanına bakıp yeniden kaydet.'};
          }
          // Should only the answer get lost, the step must not count again on the new points.
          setEntry({typed: `${value}`, added: 0});
          // Sends the total, not the change. After 1000 + 50, once current reads 1050, the entry
          // of 1050 is a change of 0, where a kept step would offer 1100.
          return backend.rpc('admin_set_points', {p_user: userId, p_points: value, p_reason: why});
        },
      );
      if (saved) setReason('');
      // Comes before the reset: the entry holds the new total while the parent reloads, so the
      // field doesn't jump back to the old points. After a failure the parent can reload too,
      // while entry and reason stay for another try.
      await onChanged();
      if (!saved) return;
      setEntry(UNCHANGED);
      refetch();
    };
    ask('Puanı değiştir', question, 'Kaydet', send, 'default');
  }
  // Steps are stopped at -base as they are added. With 30 points, -50 is stored as -30, so a
  // following +10 gives 10 at once and doesn't first work off a hidden debt. Typing replaces the
  // total, drops the steps and keeps at most four digits.
  return (
    <>
      <SectionLabel>PUAN</SectionLabel>
      <Card style={styles.card}>
        <Text style={adminStyles.muted}>Şu anki puan</Text>
        <Text style={styles.current}>
          {grouped(current)}
          {change !== 0 && (
            <Text style={[styles.change, {color: change > 0 ? A.ok : A.danger}]}>{`  ${signed(change)}`}</Text>
          )}
        </Text>
        <View style={adminStyles.wrapRow}>
          {POINT_STEPS.map(step => (
            <Pressable
              key={step}
              quick
              accessibilityRole="button"
              style={adminStyles.chip}
              onPress={() => setEntry({typed: typed || null, added: Math.max(-base, added + step)})}
            >
              <Text style={[adminStyles.chipText, {color: step > 0 ? A.ok : A.danger}]}>{signed(step)}</Text>
            </Pressable>
          ))}
          <Pressable accessibilityRole="button" style={adminStyles.chip} onPress={() => setEntry(UNCHANGED)}>
            <Text style={adminStyles.chipText}>Sıfırla</Text>
          </Pressable>
        </View>
        <Text style={adminStyles.label}>YENİ PUAN</Text>
        <TextField
          value={value === null ? '' : `${value}`}
          onChangeText={text => setEntry({typed: text.replace(/\D/g, '').slice(0, 4), added: 0})}
          keyboardType="number-pad"
          accessibilityLabel="Yeni puan"
          placeholder="ör. 1080"
        />
        <TextField
          value={reason}
          onChangeText={setReason}
          maxLength={200}
          placeholder="Sebep (oyuncuya gider) ör. Eski lig puanı aktarıldı"
        />
        <AdminButton icon="save-outline" label="Puanı kaydet" busy={busy('points')} onPress={save} />
        {adjustments && adjustments.length > 0 && <Text style={adminStyles.label}>SON DÜZELTMELER</Text>}
        {adjustments?.map(({id, points_before: before, points_after: after, reason: why, created_at}) => (
          <Text key={id} style={adminStyles.muted}>
            {`${longMoment(created_at)} · ${before} → ${after} (${signed(after - before)}) · ${why}`}
          </Text>
        ))}
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  card: {gap: 10},
  current: {fontFamily: Font.displayBlack, fontSize: 32, lineHeight: 38, color: A.text},
  change: {fontFamily: Font.black, fontSize: 17},
});
