export {SharedListingScreen as default} from '@/shell/SharedListingScreen';
