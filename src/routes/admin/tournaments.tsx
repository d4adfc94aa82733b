export {AdminTournaments as default} from '@/console/AdminTournaments';
