export {ChallengesScreen as default} from '@/challenges/ChallengesScreen';
