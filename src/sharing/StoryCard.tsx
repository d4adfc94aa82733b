/*
 * Lays out the story card in layers, in source order: the winners' photos, a seam between two of
 * them, Ground to darken them, then the content. The list of winners is worked out once and
 * decides both the photos and what Headline says, while the score board gets the whole data and
 * finds the sides for itself. An empty flexible view under the header takes up the spare height
 * and pushes headline, board, facts and invitation to the foot.
 */
import {useId} from 'react';
import {StyleSheet, View} from 'react-native';
import Svg, {Defs, LinearGradient, RadialGradient, Rect, Stop} from 'react-native-svg';
import {APP_SHARE_URL} from '@/backend/settings';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {grouped} from '@/kit/grouped';
import {CardHeader} from './CardHeader';
import {CardPicture} from './CardPicture';
import {CardIcon, CardText} from './CardText';
import {plusSigned} from './cardRules';
import {cardStyles} from './cardStyles';
import {StoryScoreBoard} from './StoryScoreBoard';
import {type ShareCardData, type ShareCardPlayer, shortName} from './shareCardData';

/** The match as a story, 360 by 640: the winners first. */
export function StoryCard({data}: {data: ShareCardData}) {
  // A draw or a missing result gives an empty list, so no photo is drawn, Ground paints its opaque
  // gradient and Headline takes its branch without a winner. Winners without an avatar are
  // skipped: a pair with one photo shows it 360 wide, with two each gets 180, at left 0 and 180.
  const winners = data.winner === 'A' ? data.teamA : data.winner === 'B' ? data.teamB : [];
  const photos = winners.flatMap(({avatar}) => avatar || []).slice(0, 2);
  return (
    <View style={[cardStyles.card, styles.card]}>
      {photos.map((photo, index) => (
        <CardPicture
          key={photo}
          source={photo}
          style={[styles.hero, photos.length > 1 && {left: index * 180, width: 180}]}
        />
      ))}
      {photos.length > 1 && <View style={styles.seam} />}
      <Ground overPhotos={photos.length > 0} />
      <View style={styles.content}>
        <CardHeader label={data.label} chipStyle={styles.chip} />
        <View style={styles.room} />
        <Headline data={data} winners={winners} />
        <StoryScoreBoard data={data} />
        <CardText numberOfLines={1} style={styles.facts}>
          <CardIcon name="calendar-outline" size={12} />
          {`  ${data.date}   `}
          <CardIcon name="location-outline" size={12} />
          {`  ${data.venue}`}
        </CardText>
        <Invitation />
      </View>
    </View>
  );
}

/**
 * Names the winners and, below them, what the first one gained and where that player stands; for a
 * pair too, the figures come from the first winner alone.
 */
function Headline({data, winners}: {data: ShareCardData; winners: ShareCardPlayer[]}) {
  const [first] = winners;
  // Nobody is first after a draw, without a result, or when the winning team lists no players.
  // Only 'D' is called a draw; the others just say that the match is over.
  if (!first) {
    return (
      <View>
        <CardText style={styles.eyebrow}>MAÇ SONUCU</CardText>
        <CardText style={styles.headline}>{data.winner === 'D' ? 'Berabere!' : 'Maç bitti!'}</CardText>
      </View>
    );
  }
  const isPair = winners.length > 1;
  // A change of 0 still counts as a gain and reads "0 puan", as the check is for a number and not
  // for a truthy value. An unranked player gets no chip, whatever the change.
  const hasGain = typeof first.change === 'number' && !first.unranked;
  // Becomes false without a number, and the filter below then drops it; 0 points are kept, since
  // the finished text is never empty.
  const points = typeof first.points === 'number' && `${grouped(first.points)} PELTO puanı`;
  // Points and rank are joined by a dot when both are there, and one alone stands without it. With
  // neither this is '', which the checks below compare against to leave the text out.
  const standing = [points, first.rank].filter(Boolean).join('  ·  ');
  // A pair's short names are joined by a line break, one to a line, which uses up both lines that
  // the headline may have. The row of gains goes altogether when there is neither chip nor
  // standing, so its top margin leaves no gap.
  return (
    <View>
      <CardText style={styles.eyebrow}>
        <CardIcon name="trophy" size={12} />
        {'  KAZANAN'}
      </CardText>
      <CardText numberOfLines={2} style={[styles.headline, isPair && styles.pair]}>
        {isPair ? winners.map(({name}) => shortName(name ?? '')).join('\n') : first.name}
      </CardText>
      {(hasGain || standing !== '') && (
        <View style={styles.gains}>
          {hasGain && (
            <View style={styles.gain}>
              <CardText style={styles.gainText}>{`${plusSigned(first.change ?? 0)} puan`}</CardText>
            </View>
          )}
          {standing !== '' && (
            <CardText numberOfLines={1} style={styles.standing}>
              {standing}
            </CardText>
          )}
        </View>
      )}
    </View>
  );
}

/**
 * Takes no data, so it is the same on every story; the share address is shown without its leading
 * scheme to keep the line short.
 */
function Invitation() {
  return (
    <View style={styles.invitation}>
      <CardText style={styles.call}>Sen de ligde yerini al</CardText>
      <View style={styles.store}>
        <CardText style={styles.apple}>
          <CardIcon name="logo-apple" size={24} />
        </CardText>
        <View style={styles.storeCopy}>
          <CardText style={styles.storeSmall}>App Store’dan</CardText>
          <CardText style={styles.storeLarge}>İndir</CardText>
        </View>
        <View style={styles.search}>
          <CardText style={styles.searchText}>“PELTO Tenis”</CardText>
        </View>
      </View>
      <CardText style={styles.android}>{`Android: ${APP_SHARE_URL.replace(/^https?:\/\//, '')}`}</CardText>
    </View>
  );
}

/** Darkens photos towards the foot, or stands in their place. */
function Ground({overPhotos}: {overPhotos: boolean}) {
  // Both forms of the dark gradient use the same id, but only one of them is ever in the tree, so
  // the rectangle below needs no case of its own.
  const id = useId();
  // Over photos the gradient is clearest at a quarter of the height and fully opaque from 0.56,
  // that is 358.4 of 640. The photos end at 370, so their lower edge lies hidden under the opaque
  // part; a shorter photo or a later stop would bring that edge into view. The large outline
  // reaches below the card, and only its upper part shows.
  return (
    <Svg width={360} height={640} style={StyleSheet.absoluteFill}>
      <Defs>
        {overPhotos ? (
          <LinearGradient id={`${id}dark`} x1={0} y1={0} x2={0} y2={1}>
            <Stop offset={0} stopColor="#16181D" stopOpacity={0.35} />
            <Stop offset={0.25} stopColor="#16181D" stopOpacity={0.08} />
            <Stop offset={0.42} stopColor="#16181D" stopOpacity={0.7} />
            <Stop offset={0.56} stopColor="#121418" />
            <Stop offset={1} stopColor="#0C1014" />
          </LinearGradient>
        ) : (
          <LinearGradient id={`${id}dark`} x1={0} y1={0} x2={0.6} y2={1}>
            <Stop offset={0} stopColor="#262A30" />
            <Stop offset={1} stopColor="#0C1014" />
          </LinearGradient>
        )}
        <RadialGradient id={`${id}glow`} cx={0.9} cy={0.02} r={0.6}>
          <Stop offset={0} stopColor={color.accent} stopOpacity={0.3} />
          <Stop offset={1} stopColor={color.accent} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect width={360} height={640} fill={`url(#${id}dark)`} />
      <Rect width={360} height={640} fill={`url(#${id}glow)`} />
      <Rect
        x={-40}
        y={460.8}
        width={440}
        height={384}
        rx={14}
        fill="none"
        stroke={color.accent}
        strokeOpacity={0.12}
        strokeWidth={3}
        transform="rotate(-10 180 640)"
      />
    </Svg>
  );
}

/**
 * In the headline, dotRoom is spread first and its top margin added to the 4 again, because the
 * later marginTop would otherwise replace it. The seam is 2 wide from 179, centred on the line at
 * 180 where two photos meet.
 */
const styles = StyleSheet.create({
  card: {height: 640},
  hero: {position: 'absolute', left: 0, top: 0, width: 360, height: 370},
  seam: {position: 'absolute', left: 179, top: 0, width: 2, height: 300, opacity: 0.6, backgroundColor: color.accent},
  content: {flex: 1, paddingHorizontal: 22, paddingTop: 46, paddingBottom: 30},
  chip: {backgroundColor: 'rgba(12,16,20,0.55)'},
  room: {flex: 1},
  eyebrow: {fontFamily: Font.black, fontSize: 12, lineHeight: 16, letterSpacing: 1.6, color: color.accent},
  headline: {
    ...dotRoom,
    fontFamily: Font.displayBlack,
    fontSize: 38,
    lineHeight: 40,
    marginTop: 4 + dotRoom.marginTop,
    color: color.text,
  },
  pair: {fontSize: 32, lineHeight: 34},
  gains: {flexDirection: 'row', alignItems: 'center', gap: 9, marginTop: 6},
  gain: {paddingVertical: 3, paddingHorizontal: 10, borderRadius: 999, backgroundColor: color.accent},
  gainText: {fontFamily: Font.black, fontSize: 13, lineHeight: 17, color: color.onAccent},
  standing: {flexShrink: 1, fontFamily: Font.bold, fontSize: 12.5, lineHeight: 17, color: 'rgba(255,255,255,0.85)'},
  facts: {fontFamily: Font.semibold, fontSize: 11.5, lineHeight: 16, marginTop: 10, color: color.soft},
  invitation: {alignItems: 'center', marginTop: 14},
  call: {fontFamily: Font.black, fontSize: 15, lineHeight: 19, color: color.text},
  store: {
    alignSelf: 'stretch',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    marginTop: 8,
    paddingVertical: 7,
    paddingLeft: 14,
    paddingRight: 8,
    borderRadius: 14,
    backgroundColor: '#FFFFFF',
  },
  apple: {lineHeight: 28, color: '#0C1014'},
  storeCopy: {flex: 1},
  storeSmall: {fontFamily: Font.semibold, fontSize: 9.5, lineHeight: 12, color: '#0C1014'},
  storeLarge: {fontFamily: Font.black, fontSize: 16, lineHeight: 19, color: '#0C1014'},
  search: {paddingVertical: 6, paddingHorizontal: 12, borderRadius: 999, backgroundColor: '#0C1014'},
  searchText: {fontFamily: Font.black, fontSize: 12, lineHeight: 16, color: color.accent},
  android: {fontFamily: Font.semibold, fontSize: 10.5, lineHeight: 14, marginTop: 7, color: color.faint},
});
