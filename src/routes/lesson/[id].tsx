export {LessonDetail as default} from '@/lessons/LessonDetail';
