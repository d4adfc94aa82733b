export {AdminMembers as default} from '@/console/AdminMembers';
