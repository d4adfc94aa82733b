export {PrivacyScreen as default} from '@/help/PrivacyScreen';
