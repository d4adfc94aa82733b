export {MapSelectionScreen as default} from '@/ranking/MapSelectionScreen';
