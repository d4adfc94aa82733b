export {AdminHome as default} from '@/console/AdminHome';
