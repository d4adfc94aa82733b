export {PeltoLessonScreen as default} from '@/lessons/PeltoLessonScreen';
