export {TournamentEditScreen as default} from '@/tournaments/TournamentEditScreen';
