export {AdminFairplay as default} from '@/console/AdminFairplay';
