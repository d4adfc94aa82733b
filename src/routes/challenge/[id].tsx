export {ChallengeScreen as default} from '@/tournaments/ChallengeScreen';
