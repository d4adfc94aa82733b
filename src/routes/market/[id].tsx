export {ListingScreen as default} from '@/market/ListingScreen';
