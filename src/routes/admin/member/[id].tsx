export {AdminMember as default} from '@/console/AdminMember';
