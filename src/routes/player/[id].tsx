export {PlayerProfileScreen as default} from '@/profiles/PlayerProfileScreen';
