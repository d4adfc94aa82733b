export {AdminTournament as default} from '@/console/AdminTournament';
