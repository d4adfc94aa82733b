export {NewPollScreen as default} from '@/sharing/NewPollScreen';
