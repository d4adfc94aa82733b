export {MatchChatScreen as default} from '@/chat/MatchChatScreen';
