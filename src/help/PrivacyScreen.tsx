import {privacySections} from '@/data/legal';
import {LegalScreen} from './LegalScreen';

export function PrivacyScreen() {
  return <LegalScreen title="Gizlilik Politikası" sections={privacySections()} />;
}
