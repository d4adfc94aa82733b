export {MessageSettingsScreen as default} from '@/chat/MessageSettingsScreen';
