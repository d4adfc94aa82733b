export {PeltoTournamentScreen as default} from '@/tournaments/PeltoTournamentScreen';
