export {MatchMenuScreen as default} from '@/board/MatchMenuScreen';
