export {TournamentScheduleScreen as default} from '@/tournaments/TournamentScheduleScreen';
