export {InboxScreen as default} from '@/chat/InboxScreen';
