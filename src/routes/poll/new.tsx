export {ComingSoonScreen as default} from '@/kit/ComingSoonScreen';
