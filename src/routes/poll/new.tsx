export {NewPollScreen as default} from '@/polls/NewPollScreen';
