export {MatchMenuScreen as default} from '@/board/menu/MatchMenuScreen';
