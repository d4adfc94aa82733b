import type {GenderCode} from './profile';

/** What the questions before an account have brought so far. */
export interface SignUpAnswers {
  fullName: string;
  username: string;
  /** From the first own change on, the name suggests no username any more. */
  usernameEdited: boolean;
  age: number;
  gender: GenderCode | null;
  city: string | null;
  district: string | null;
  email: string;
  password: string;
  inviteCode: string;
}

export const BLANK: SignUpAnswers = {
  fullName: '',
  username: '',
  usernameEdited: false,
  age: 25,
  gender: null,
  city: null,
  district: null,
  email: '',
  password: '',
  inviteCode: '',
};

export type ChangeAnswers = (changed: Partial<SignUpAnswers>) => void;
