export {CourtScreen as default} from '@/courts/CourtScreen';
