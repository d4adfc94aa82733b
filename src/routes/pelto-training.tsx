export {PeltoTrainingScreen as default} from '@/lessons/PeltoTrainingScreen';
