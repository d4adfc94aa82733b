import type {Database} from '@/backend/schema';

type Tables = Database['public']['Tables'];

export interface Coach {
  id: string;
  full_name: string | null;
  avatar_url: string | null;
  points: number;
  city: string | null;
  district: string | null;
}

/** A lesson that an approved coach offers. */
export type CoachListing = Tables['coach_listings']['Row'] & {coach: Coach | null};
export type CoachListingInput = Pick<
  CoachListing,
  'title' | 'lesson_type' | 'levels' | 'city' | 'district' | 'venue' | 'price' | 'duration_min' | 'description'
>;

export type CoachApplication = Tables['coach_applications']['Row'];
export type CoachApplicationInput = Pick<
  CoachApplication,
  'city' | 'district' | 'experience_years' | 'certificate' | 'bio'
>;
/** As the operators see it. */
export type ReceivedApplication = CoachApplication & {
  user: Pick<Coach, 'id' | 'full_name' | 'avatar_url' | 'points'> | null;
};

/** What everybody may see of a member beside their training. */
export interface TrainingPlayer {
  id: string;
  full_name: string | null;
  avatar_url: string | null;
  points: number;
  district: string | null;
  city: string | null;
  is_coach: boolean;
}

export interface TrainingJoin {
  user_id: string;
  created_at: string;
  user: TrainingPlayer | null;
}

export type Training = Tables['trainings']['Row'] & {
  owner: TrainingPlayer | null;
  training_joins: TrainingJoin[];
};

export type NewTraining = Pick<
  Training,
  | 'kind'
  | 'starts_at'
  | 'duration_min'
  | 'capacity'
  | 'min_points'
  | 'max_points'
  | 'venue'
  | 'court_booked'
  | 'description'
  | 'fee'
>;
