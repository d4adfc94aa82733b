export {StoryScreenGate as default} from '@/stories/StoryScreen';
