export {PlayStyleScreen as default} from '@/profiles/PlayStyleScreen';
