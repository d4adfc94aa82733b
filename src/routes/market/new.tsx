export {NewListingScreen as default} from '@/market/NewListingScreen';
