export {AdminCourts as default} from '@/courts/AdminCourts';
