export {AdminMatches as default} from '@/console/AdminMatches';
