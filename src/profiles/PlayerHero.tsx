import {useQuery} from '@tanstack/react-query';
import {StyleSheet, Text, View} from 'react-native';
import {formatLabel, levelLabel, timesLabel} from '@/account/playStyle';
import {supabase} from '@/backend/client';
import {color} from '@/kit/color';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';
import {useCoachQuery} from '@/lessons/CoachBadge';
import {usePlayers} from '@/matches/PlayersProvider';
import type {Player} from '@/matches/players';
import {About, Hero, Portrait} from './Hero';
import {PlayerActions} from './PlayerActions';
import {ProfileFigures} from './ProfileFigures';
import {usePlayStyle} from './usePlayStyle';

/** What a member's page reads besides the directory. Nothing without a backend. */
export function useAbout(id: string, isLive: boolean) {
  const contact = useQuery({queryKey: ['contact', id], enabled: isLive, queryFn: () => loadContact(id)});
  const style = usePlayStyle(isLive ? id : undefined);
  const coach = useCoachQuery(isLive ? id : null);
  const known = !isLive || [contact, style, coach].every(({isFetched}) => isFetched);
  return {contact: contact.data, style: style.data, known};
}

interface Props {
  player: Player;
  hasPhoto: boolean;
  about: ReturnType<typeof useAbout>;
  /** What stands above the buttons and came too late for this visit stays out. */
  late: boolean;
}

/** Who another member is and what the viewer can do with them. */
export function PlayerHero({player, hasPhoto, about: {contact, ...about}, late}: Props) {
  const {id, name, username, city, district, points} = player;
  const isLive = usePlayers(state => state.isLive);
  const {style, age} = late ? {} : {...about, age: contact?.age};
  const chips: [IconName, string | null][] = [
    ['stats-chart', levelLabel(style?.level)],
    ['people', formatLabel(style?.play_format)],
    ['time', timesLabel(style?.play_times)],
  ];
  const shown = chips.filter(([, label]) => label);
  return (
    <Hero
      memberId={isLive && !late ? id : null}
      name={name ?? 'Oyuncu'}
      portrait={hasPhoto ? null : <Portrait name={name} />}
    >
      <About
        parts={[username && `@${username}`, age && `${age} yaş`, district ? `${district}, ${city}` : 'Semt seçilmemiş']}
      />
      {shown.length > 0 && (
        <View style={styles.chips}>
          {shown.map(([icon, label]) => (
            <Text key={icon} style={styles.chip}>
              <Text style={styles.icon}>
                <Ic name={icon} size={12} />
              </Text>
              {`  ${label}`}
            </Text>
          ))}
        </View>
      )}
      <ProfileFigures points={points} memberId={id} followsOf={id} />
      <PlayerActions player={player} links={contact ?? NO_LINKS} />
    </Hero>
  );
}

const NO_LINKS = {whatsapp: null, instagram: null};

async function loadContact(id: string) {
  const answer = await supabase
    ?.from('profiles')
    .select('whatsapp, instagram, age')
    .eq('id', id)
    .maybeSingle()
    .throwOnError();
  return answer?.data ?? null;
}

const styles = StyleSheet.create({
  chips: {flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 7, marginTop: 12},
  chip: {
    fontFamily: Font.medium,
    fontSize: 13,
    lineHeight: 18,
    color: color.text,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 15,
    overflow: 'hidden',
    backgroundColor: 'rgba(30,33,38,0.85)',
  },
  icon: {color: color.accent},
});
