export {SuggestCourtScreen as default} from '@/courts/SuggestCourtScreen';
