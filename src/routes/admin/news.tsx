export {AdminNews as default} from '@/console/AdminNews';
