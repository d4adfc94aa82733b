import {termsSections} from '@/data/legal';
import {LegalScreen} from './LegalScreen';

export function TermsScreen() {
  return <LegalScreen title="Kullanım Şartları" sections={termsSections()} />;
}
