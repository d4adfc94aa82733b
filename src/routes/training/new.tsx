export {NewTrainingScreen as default} from '@/lessons/NewTrainingScreen';
