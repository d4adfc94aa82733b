export {NewPostScreen as default} from '@/feed/NewPostScreen';
