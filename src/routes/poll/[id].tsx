export {PollScreen as default} from '@/sharing/PollScreen';
