export {FollowListScreen as default} from '@/social/FollowListScreen';
