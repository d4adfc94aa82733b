export {LiveDrawScreen as default} from '@/tournaments/LiveDrawScreen';
