export {SupportScreen as default} from '@/chat/SupportScreen';
