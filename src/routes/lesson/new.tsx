export {NewLesson as default} from '@/lessons/NewLesson';
