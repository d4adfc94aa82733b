export {CreateMatchScreen as default} from '@/board/CreateMatchScreen';
