import {useState} from 'react';
import {Text, View} from 'react-native';
import {ask} from '@/kit/ask';
import {plainCardStyles} from '@/kit/plainCardStyles';
import {SmallButton} from '@/kit/SmallButton';
import {showAlert} from '@/kit/showAlert';
import {type Challenge, cancelChallenge, formatSlot} from './challenges';

/** A challenge of the member's own that waits for the other side. */
export function SentChallenge({challenge: {id, challenged, venue, slots, expires_at}}: {challenge: Challenge}) {
  const [busy, setBusy] = useState(false);

  async function withdraw() {
    setBusy(true);
    const {error} = await cancelChallenge(id);
    setBusy(false);
    if (error) showAlert('Olmadı', error);
  }
  const askWithdraw = () => ask('Geri çek', 'Meydan okumayı geri çekmek istiyor musun?', 'Geri çek', withdraw);

  return (
    <View style={plainCardStyles.card}>
      <Text style={plainCardStyles.title}>{challenged?.full_name ?? 'Oyuncu'}</Text>
      <Text style={plainCardStyles.line}>{`${venue} · ${slots.map(formatSlot).join(' / ')}`}</Text>
      <Text style={plainCardStyles.deadline}>{`Cevap bekleniyor · son ${formatSlot(expires_at)}`}</Text>
      <View style={plainCardStyles.actions}>
        <SmallButton label="Geri çek" kind="ghost" busy={busy} onPress={askWithdraw} />
      </View>
    </View>
  );
}
