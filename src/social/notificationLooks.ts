import {color} from '@/kit/color';
import type {IconName} from '@/kit/Ic';

const icons: Record<string, IconName> = {
  message: 'chatbubble',
  follow: 'person-add',
  match_join: 'tennisball',
  result_pending: 'time',
  result_confirmed: 'checkmark',
  result_disputed: 'alert',
  report: 'flag',
  like: 'heart',
  support: 'chatbox-ellipses',
  tag: 'pricetag',
  comment: 'chatbubble-ellipses',
  match_roster: 'checkmark-done',
  match_pick: 'people',
  match_reminder: 'alarm',
  friend_request: 'person-add',
  friend_accept: 'people',
  match_invite: 'mail-open',
  match_chat: 'chatbubbles',
  match_nearby: 'megaphone',
  score_reminder: 'create',
  tournament_new: 'trophy',
  tournament_draw: 'shuffle',
  rate_prompt: 'star',
  share_prompt: 'logo-instagram',
  admin: 'shield-checkmark',
};

const colors: Record<string, string> = {result_disputed: '#FF5A72', report: '#FF5A72', admin: '#FFA62B'};

export const notificationLook = (kind: string) => ({
  icon: icons[kind] ?? ('notifications' as IconName),
  color: colors[kind] ?? color.accent,
});

const day = new Intl.DateTimeFormat('tr-TR', {day: 'numeric', month: 'short'});

/** How long ago something happened; after a week its date. */
export function ageText(time: string, now: number): string {
  const minutes = Math.floor((now - Date.parse(time)) / 60_000);
  if (minutes < 1) return 'Şimdi';
  if (minutes < 60) return `${minutes} dk önce`;
  const hours = Math.floor(minutes / 60);
  if (hours < 24) return `${hours} sa önce`;
  const days = Math.floor(hours / 24);
  return days < 7 ? `${days} gün önce` : day.format(new Date(time));
}
