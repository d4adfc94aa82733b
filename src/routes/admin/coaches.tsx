export {AdminCoaches as default} from '@/console/AdminCoaches';
