import {Notice} from './Notice';

/** In place of content that could not be loaded. What is on the screen already stays there when a later load fails. */
export function LoadFailed({message, onRetry}: {message: string; onRetry: () => void}) {
  return <Notice icon="cloud-offline-outline" title={message} actionLabel="Tekrar dene" onAction={onRetry} />;
}
