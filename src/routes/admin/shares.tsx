export {AdminShares as default} from '@/console/AdminShares';
