export {SupportChatScreen as default} from '@/chat/SupportChatScreen';
