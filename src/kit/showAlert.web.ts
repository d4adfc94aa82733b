import type {AlertButton} from 'react-native';
import {leaveFirst} from './browserBack';
import {color} from './color';
import {Font} from './Font';
import {comesInFront, wasSeen} from './steady';

export type {AlertButton};

const CLOSE: AlertButton[] = [{text: 'Tamam'}];
let count = 0;

/**
 * A browser has no alert of the system's that could carry the app's buttons, so this one is drawn. The browser's own
 * modal dialog lies above everything, keeps the focus inside and gives it back at the end.
 */
export function showAlert(title: string, message?: string, buttons?: AlertButton[]): void {
  const choices = buttons?.length ? buttons : CLOSE;
  // What Escape and the way back stand for.
  let chosen = choices.length === 1 ? choices[0] : choices.find(button => button.style === 'cancel');

  addStyles();
  const id = `pelto-alert-${++count}`;
  const dialog = element('dialog', 'pelto-alert');
  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-labelledby', `${id}-title`);
  dialog.append(element('h2', '', title, `${id}-title`));
  if (message) {
    dialog.setAttribute('aria-describedby', `${id}-message`);
    dialog.append(element('p', '', message, `${id}-message`));
  }
  const row = element('div', choices.length > 2 ? 'stacked' : '');
  for (const choice of choices) {
    const button = element('button', choice.style ?? 'default', choice.text);
    button.addEventListener('click', event => {
      if (!wasSeen(event.timeStamp)) return event.preventDefault();
      chosen = choice;
      dialog.close();
    });
    row.append(button);
  }
  dialog.append(row);

  dialog.addEventListener('cancel', event => {
    if (!chosen || !wasSeen(event.timeStamp)) event.preventDefault();
  });
  dialog.addEventListener('close', () => {
    dialog.remove();
    isLeft();
    comesInFront();
    chosen?.onPress?.();
  });
  document.body.append(dialog);
  dialog.showModal();
  comesInFront();
  const isLeft = leaveFirst({back: () => chosen && dialog.close(), steps: 1});
}

function element<Tag extends keyof HTMLElementTagNameMap>(tag: Tag, className: string, text = '', id = '') {
  return Object.assign(document.createElement(tag), {className, textContent: text, id});
}

function addStyles() {
  if (document.getElementById('pelto-alert-styles')) return;
  document.head.append(element('style', '', STYLES, 'pelto-alert-styles'));
}

const STYLES = `
.pelto-alert {
  box-sizing: border-box; width: min(340px, calc(100vw - 48px)); max-height: calc(100vh - 64px); padding: 24px 20px 20px;
  border: 1px solid ${color.line}; border-radius: 24px; background: ${color.raised}; color: ${color.text};
  box-shadow: 0 24px 64px rgba(0,0,0,0.5); text-align: center; overflow-y: auto; animation: pelto-alert-in 180ms ease-out;
}
.pelto-alert::backdrop { background: rgba(6,8,11,0.66); animation: pelto-alert-dim 180ms ease-out; }
.pelto-alert h2 { margin: 0; font: 400 19px/25px ${Font.bold}, sans-serif; }
.pelto-alert p { margin: 8px 0 0; font: 400 15px/22px ${Font.regular}, sans-serif; color: ${color.soft}; white-space: pre-line; }
.pelto-alert div { display: flex; gap: 10px; margin-top: 22px; }
.pelto-alert button {
  flex: 1; min-height: 48px; padding: 0 14px; border: 0; border-radius: 24px; cursor: pointer;
  font: 400 15px/20px ${Font.bold}, sans-serif; background: ${color.accent}; color: ${color.onAccent};
}
.pelto-alert .stacked { flex-direction: column; }
.pelto-alert .stacked button { flex: none; }
.pelto-alert .cancel { background: ${color.fill}; color: ${color.text}; }
.pelto-alert .destructive { background: ${color.dangerFill}; color: ${color.danger}; }
.pelto-alert button:active { transform: scale(0.97); }
.pelto-alert button:focus-visible { outline: 2px solid ${color.text}; outline-offset: 2px; }
@keyframes pelto-alert-in { from { opacity: 0; transform: scale(0.94); } }
@keyframes pelto-alert-dim { from { opacity: 0; } }
@media (prefers-reduced-motion: reduce) { .pelto-alert, .pelto-alert::backdrop { animation: none; } }
`;
