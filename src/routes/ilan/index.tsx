export {SharedLinkScreen as default} from '@/shell/SharedLinkScreen';
