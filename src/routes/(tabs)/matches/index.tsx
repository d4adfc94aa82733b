export {MatchesScreen as default} from '@/board/MatchesScreen';
