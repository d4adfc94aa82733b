export {ProductScreen as default} from '@/market/ProductScreen';
