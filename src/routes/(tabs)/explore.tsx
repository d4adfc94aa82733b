export {RankingScreen as default} from '@/ranking/RankingScreen';
