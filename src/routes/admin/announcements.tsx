export {AdminAnnouncements as default} from '@/console/AdminAnnouncements';
