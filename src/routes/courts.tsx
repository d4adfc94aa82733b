export {CourtsScreen as default} from '@/courts/CourtsScreen';
