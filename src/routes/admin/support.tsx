export {AdminSupport as default} from '@/console/AdminSupport';
