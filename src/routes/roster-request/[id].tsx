export {RosterRequestScreen as default} from '@/board/RosterRequestScreen';
