export {NotificationSettingsScreen as default} from '@/social/NotificationSettingsScreen';
