import {useState} from 'react';
import {ScrollView, StyleSheet, Text} from 'react-native';
import {BigInput} from '@/kit/BigInput';
import {bigStyles} from '@/kit/bigStyles';
import {color} from '@/kit/color';
import {Dialog} from '@/kit/Dialog';
import {Font} from '@/kit/Font';
import {useMatches} from '@/matches/MatchesProvider';
import {DialogButtons} from './DialogButtons';
import {EXAMPLE_NUMBER, readSocialLinks} from './socialLinks';

interface Props {
  visible: boolean;
  onClose: () => void;
}

export function SocialLinksSheet({visible, onClose}: Props) {
  return (
    <Dialog visible={visible} kicker="İLETİŞİM · İSTEĞE BAĞLI" title="Sosyal bağlantılar" onClose={onClose}>
      <LinksForm onClose={onClose} />
    </Dialog>
  );
}

function LinksForm({onClose}: {onClose: () => void}) {
  const known = useMatches(state => state.socialLinks);
  const setLinks = useMatches(state => state.setSocialLinks);
  const [number, setNumber] = useState(known.whatsapp ? `+${known.whatsapp}` : '');
  const [handle, setHandle] = useState(known.instagram ? `@${known.instagram}` : '');
  const [error, setError] = useState<string | null>(null);

  const typeInto = (set: (text: string) => void) => (text: string) => {
    set(text);
    setError(null);
  };
  function save() {
    const {links, error} = readSocialLinks(number, handle);
    if (!links) return setError(error);
    setLinks(links);
    onClose();
  }
  return (
    <ScrollView style={styles.form} keyboardShouldPersistTaps="handled" showsVerticalScrollIndicator={false}>
      <Text style={styles.note}>
        Eklediğin bağlantılar profilinde görünür; diğer oyuncular sana buradan ulaşabilir. Boş bırakırsan gösterilmez.
      </Text>
      <Text style={bigStyles.label}>WHATSAPP NUMARASI</Text>
      <BigInput
        accessibilityLabel="WhatsApp numarası"
        placeholder={EXAMPLE_NUMBER}
        inputMode="tel"
        value={number}
        onChangeText={typeInto(setNumber)}
        style={styles.field}
      />
      <Text style={bigStyles.label}>INSTAGRAM KULLANICI ADI</Text>
      <BigInput
        accessibilityLabel="Instagram kullanıcı adı"
        placeholder="@kullaniciadi"
        autoCapitalize="none"
        autoCorrect={false}
        value={handle}
        onChangeText={typeInto(setHandle)}
        onSubmitEditing={save}
        style={styles.field}
      />
      {error && (
        <Text role="alert" style={[bigStyles.error, styles.error]}>
          {error}
        </Text>
      )}
      <DialogButtons onSave={save} onCancel={onClose} />
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  form: {flexGrow: 0, flexShrink: 1},
  note: {fontFamily: Font.regular, fontSize: 14, lineHeight: 20, color: color.soft},
  field: {fontFamily: Font.semibold, fontSize: 19},
  error: {marginTop: 14},
});
