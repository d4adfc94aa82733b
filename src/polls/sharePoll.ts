import {Linking, Platform} from 'react-native';
import {APP_SHARE_URL, WHATSAPP_URL} from '@/backend/settings';
import {type MatchPoll, pollDayLabel} from './pollRules';

/** What a poll needs to be shared. */
export type SharedPoll = Pick<MatchPoll, 'id' | 'district' | 'format' | 'date' | 'slots' | 'venue' | 'note'>;

export const pollLink = (id: string): string => `${APP_SHARE_URL}/ilan/?anket=${encodeURIComponent(id)}`;

/** The asterisks make the title bold in WhatsApp. */
export const pollShareText = ({id, district, format, date, slots, venue, note}: SharedPoll): string =>
  [
    `🗳️ *PELTO maç anketi* · ${district} · ${format}`,
    '',
    `📅 ${pollDayLabel(date)}`,
    `⏰ ${slots.join(' · ')}`,
    ...(venue ? [`📍 ${venue}`] : []),
    ...(note ? [`💬 ${note}`] : []),
    '',
    `Hangi saat sana uyar? Oy ver: ${pollLink(id)}`,
  ].join('\n');

/** Opens WhatsApp with the text, or its page where the app is missing. */
export async function sharePollWhatsApp(poll: SharedPoll): Promise<void> {
  const query = `?text=${encodeURIComponent(pollShareText(poll))}`;
  const page = `${WHATSAPP_URL}/${query}`;
  if (Platform.OS === 'web')
    await Linking.openURL(page); // a browser doesn't tell whether the app is there
  else await Linking.openURL(`whatsapp://send${query}`).catch(() => Linking.openURL(page));
}
