export {BlockedUsersScreen as default} from '@/account/BlockedUsersScreen';
