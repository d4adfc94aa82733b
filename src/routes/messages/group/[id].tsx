export {GroupChatScreen as default} from '@/chat/GroupChatScreen';
