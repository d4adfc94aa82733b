export {AdminReportsScreen as default} from '@/console/AdminReportsScreen';
