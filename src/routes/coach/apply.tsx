export {CoachApply as default} from '@/lessons/CoachApply';
