export {AdminPosts as default} from '@/console/AdminPosts';
