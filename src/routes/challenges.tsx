export {ChallengesScreen as default} from '@/tournaments/ChallengesScreen';
