export {NewStoryGate as default} from '@/stories/NewStory';
