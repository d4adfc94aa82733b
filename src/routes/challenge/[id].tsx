export {ChallengeScreen as default} from '@/challenges/ChallengeScreen';
