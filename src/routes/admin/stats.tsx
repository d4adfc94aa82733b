export {AdminStats as default} from '@/console/AdminStats';
