export const NO_BACKEND = 'Sunucu ayarlı değil.';
export const NO_NETWORK = 'İnternet bağlantısı yok gibi görünüyor.';

/** Why the backend refused; no code means that no answer came. */
export interface BackendError {
  code?: string | null;
  message: string;
}

/** Another member's row is not refused but passed over: a write that asks for the changed row and gets none stands for this. */
export const NOT_ALLOWED: BackendError = {code: '42501', message: 'no row changed'};

/** What an operation says in place of the usual sentence. */
interface OwnTexts {
  /** The backend lacks the table, column or procedure. */
  missing?: string;
  /** The row is there already. */
  duplicate?: string;
  /** The member has no right to it. */
  denied?: string;
  /** No answer came. */
  offline?: string;
}

/** A table, column or procedure that the backend doesn't have (yet). */
const MISSING = ['PGRST200', 'PGRST202', 'PGRST204', 'PGRST205', '42703', '42883', '42P01'];
export const isMissing = ({code}: BackendError) => MISSING.includes(code ?? '');

/** An id in a link that no row can have. */
export const isNoId = ({code}: BackendError) => code === '22P02';

/** What the member reads: a rule's own sentence as it stands, for everything technical the operation's `sentence`. */
export function refusal(error: BackendError, sentence: string, own: OwnTexts = {}): string {
  if (!error.code) return own.offline ?? NO_NETWORK;
  if (error.code === 'P0001') return error.message;
  if (process.env.NODE_ENV === 'development') console.warn(`${error.code}: ${error.message}`);
  if (error.code === '42501') {
    return own.denied ?? `${sentence} Bu işlem için yetkin yok ya da koşullar sağlanmıyor.`;
  }
  if (error.code === '23505') return own.duplicate ?? sentence;
  if (isMissing(error)) return own.missing ?? 'Bu özellik henüz sunucuda kurulu değil.';
  return sentence;
}
