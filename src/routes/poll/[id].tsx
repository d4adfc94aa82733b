export {PollScreen as default} from '@/polls/PollScreen';
