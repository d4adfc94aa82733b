import type {UseQueryResult} from '@tanstack/react-query';
import {Fragment, type ReactElement, useState} from 'react';
import {ActivityIndicator, StyleSheet, Text} from 'react-native';
import {useAuth} from '@/account/AuthProvider';
import {isSupabaseConfigured} from '@/backend/client';
import {AreaTabs} from '@/kit/AreaTabs';
import {type AreaScope, isInArea, type Place} from '@/kit/areaScope';
import {Font} from '@/kit/Font';
import {GlassCard} from '@/kit/GlassCard';
import {LoadFailed} from '@/kit/LoadFailed';
import {SCREENSHOT_MODE} from '@/kit/screenshotMode';
import {useFocusReload} from '@/kit/useFocusReload';

interface Props<Entry> {
  entries: UseQueryResult<Entry[]>;
  isMine: (entry: Entry) => boolean;
  titles: {mine: string; others: string};
  /** How far around their home the member looks at first. */
  startScope: AreaScope;
  accent: string;
  accentText: string;
  renderEntry: (entry: Entry, mine: boolean) => ReactElement;
  renderNothing: (scope: AreaScope) => ReactElement;
}

/** What a mode lists: the member's own entries, then those of others around them. */
export function AreaEntries<Entry extends Place & {id: string}>(props: Props<Entry>) {
  const {entries, isMine, titles, startScope, accent, accentText, renderEntry, renderNothing} = props;
  const {data, error, isPending, refetch} = entries;
  const {profile} = useAuth();
  const [scope, setScope] = useState(startScope);
  useFocusReload(refetch);

  const mine = data?.filter(isMine) ?? [];
  const others = data?.filter(entry => !isMine(entry) && (!profile || isInArea(entry, profile, scope)));
  const heading = (text: string) => (
    <Text role="heading" style={[styles.heading, {color: accent}]}>
      {text}
    </Text>
  );
  const cards = (list: Entry[], own: boolean) =>
    list.map(entry => <Fragment key={entry.id}>{renderEntry(entry, own)}</Fragment>);
  return (
    <>
      {!isSupabaseConfigured && !SCREENSHOT_MODE && (
        <Text style={styles.demo}>Örnek ilanlar · gerçek ilanlar giriş yapınca görünür</Text>
      )}
      {error && (
        <GlassCard>
          <LoadFailed small message={error.message} onRetry={refetch} />
        </GlassCard>
      )}
      {isPending && <ActivityIndicator color={accent} style={styles.spinner} />}
      {mine.length > 0 && heading(titles.mine)}
      {cards(mine, true)}
      {profile && <AreaTabs home={profile} scope={scope} onChange={setScope} accent={accent} accentText={accentText} />}
      {heading(titles.others)}
      {others && cards(others, false)}
      {others?.length === 0 && renderNothing(scope)}
    </>
  );
}

const styles = StyleSheet.create({
  demo: {fontFamily: Font.regular, fontSize: 12, color: 'rgba(255,255,255,0.7)'},
  spinner: {paddingVertical: 12},
  heading: {marginTop: 8, fontFamily: Font.extrabold, fontSize: 13, letterSpacing: 1.4},
});
