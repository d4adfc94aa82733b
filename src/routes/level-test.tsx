export {LevelTestScreen as default} from '@/ranking/LevelTestScreen';
