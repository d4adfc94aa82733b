export {CreateMatchScreen as default} from '@/board/create/CreateMatchScreen';
