export {ProfileCompleteScreen as default} from '@/profiles/ProfileCompleteScreen';
