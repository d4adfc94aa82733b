export {NewsArticleScreen as default} from '@/stories/NewsArticleScreen';
