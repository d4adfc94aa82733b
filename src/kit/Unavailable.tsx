import {GoneError} from '@/backend/foundRow';
import type {IconName} from './Ic';
import {LoadFailed} from './LoadFailed';
import {Notice} from './Notice';

interface Props {
  error: Error;
  /** Stands for the kind of thing that the screen shows. */
  icon: IconName;
  onRetry: () => void;
}

/** In place of the one thing that a screen is about: that it is gone, or that it could not be loaded and may be tried again. */
export function Unavailable({error, icon, onRetry}: Props) {
  if (error instanceof GoneError) return <Notice icon={icon} title={error.message} />;
  return <LoadFailed message={error.message} onRetry={onRetry} />;
}
