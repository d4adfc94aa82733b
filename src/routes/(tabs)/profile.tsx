export {ProfileScreen as default} from '@/profiles/ProfileScreen';
