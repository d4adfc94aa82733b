export {AdminMarket as default} from '@/console/AdminMarket';
