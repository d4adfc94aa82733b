export {LiveDrawScreen as default} from '@/tournaments/draw/LiveDrawScreen';
