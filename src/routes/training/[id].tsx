export {TrainingScreen as default} from '@/lessons/TrainingScreen';
