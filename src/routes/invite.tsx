export {InviteScreen as default} from '@/social/InviteScreen';
