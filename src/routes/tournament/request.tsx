export {TournamentRequestScreen as default} from '@/tournaments/TournamentRequestScreen';
