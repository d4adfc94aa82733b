export {NewGroupScreen as default} from '@/chat/NewGroupScreen';
