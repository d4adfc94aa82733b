import {randomUUID} from 'node:crypto';
import {existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync} from 'node:fs';
import {join} from 'node:path';

/** A mail that the backend would have sent. */
export interface Mail {
  to: string;
  subject: string;
  sentAt: string;
  html: string;
  /** The address behind the mail's button. */
  link: string;
}

/** Stores a mail at once, so that it can be the last step of a transaction: what fails here undoes the rest. */
export function storeMail(folder: string, mail: Mail) {
  const mails = join(folder, 'mails');
  mkdirSync(mails, {recursive: true, mode: 0o700});
  writeFileSync(join(mails, `${mail.sentAt.replaceAll(':', '-')}-${randomUUID()}.json`), JSON.stringify(mail));
}

/** The newest mails first. */
export function* storedMails(folder: string): Generator<Mail> {
  const mails = join(folder, 'mails');
  if (!existsSync(mails)) return;
  for (const file of readdirSync(mails).sort().reverse()) {
    try {
      yield JSON.parse(readFileSync(join(mails, file), 'utf8'));
    } catch {} // written by half when the backend was killed
  }
}
