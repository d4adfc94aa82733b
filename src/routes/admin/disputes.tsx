export {AdminDisputes as default} from '@/console/AdminDisputes';
