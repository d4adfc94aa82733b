import {Image, type ImageSource} from 'expo-image';
import {type ReactElement, type ReactNode, useState} from 'react';
import {
  FlatList,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type RefreshControlProps,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import Animated, {interpolate, useAnimatedStyle, useSharedValue} from 'react-native-reanimated';
import {SafeAreaView} from 'react-native-safe-area-context';
import Svg, {Defs, LinearGradient, Rect, Stop} from 'react-native-svg';
import {Font} from './Font';
import {HeaderFade} from './HeaderFade';
import {longList} from './longList';
import {navScrollProps, onNavScroll} from './navScroll';
import {PeltoBrand} from './PeltoBrand';
import {Pressable} from './Pressable';
import {RowList} from './RowList';
import {SectionCard, type SectionRow} from './SectionCard';
import {SECTION_THEMES, type SectionTheme} from './sectionThemes';
import {TopFade} from './TopFade';
import {useClearEnd} from './useClearEnd';

interface Props<Item> {
  title: string;
  subtitle: string;
  /** The cards. A page with another kind of rows gives `data` and `renderItem` in their place. */
  rows?: SectionRow[];
  /** Rows of the caller's own, each with its own distance to the next; only those near the screen are drawn. */
  data?: readonly Item[];
  renderItem?: (item: Item) => ReactElement;
  theme?: SectionTheme;
  hideIntro?: boolean;
  /** At the right end of the header. */
  headerActions?: ReactNode;
  /** A strip under the header's row. */
  headerTicker?: ReactNode;
  /** A photo behind the top of the page; a text is its address. */
  profileBackgroundImage?: ImageSource | string | number;
  /** Called when the photo cannot be loaded. */
  onPhotoError?: () => void;
  heroContent?: ReactNode;
  /** The action button shows when both are given. */
  actionLabel?: string;
  onAction?: () => void;
  middleContent?: ReactNode;
  /** Just before the cards. */
  topContent?: ReactNode;
  refreshControl?: ReactElement<RefreshControlProps>;
}

/** The page of the matches tab and the profiles: the brand's header, the screen's own blocks and a column of cards. */
export function SectionScreen<Item extends {key: string}>(props: Props<Item>) {
  const {title, subtitle, rows, theme = 'default', hideIntro = false, profileBackgroundImage: photo} = props;
  const {actionLabel, onAction} = props;
  const look = SECTION_THEMES[theme];
  const [headerBottom, setHeaderBottom] = useState(0);
  const photoBehind = photo !== undefined && look.photo;
  const clear = photoBehind && {backgroundColor: 'transparent'};
  // What scrolls over the photo stays easy to read.
  const scrolled = useSharedValue(0);
  const dimmed = useAnimatedStyle(() => ({opacity: interpolate(scrolled.get(), [20, 260], [0, 0.92], 'clamp')}));
  const top = (
    <>
      {props.heroContent}
      {!hideIntro && (
        <View style={styles.intro}>
          <Text style={[styles.eyebrow, {color: look.eyebrow}]}>TENİS TOPLULUĞU</Text>
          <Text role="heading" style={[styles.title, {color: look.title}]}>
            {title}
          </Text>
          <Text style={[styles.subtitle, {color: look.subtitle}]}>{subtitle}</Text>
        </View>
      )}
      {actionLabel && onAction && (
        <Pressable
          accessibilityRole="button"
          style={[
            styles.action,
            {backgroundColor: look.action.fill},
            look.action.edge && [styles.raisedAction, {borderBottomColor: look.action.edge}],
          ]}
          onPress={onAction}
        >
          <Text style={[styles.actionText, {color: look.action.text}]}>{actionLabel}</Text>
        </Pressable>
      )}
      {props.middleContent}
      {props.topContent}
    </>
  );
  const content = useClearEnd(styles.content);
  const scroller = {
    ...navScrollProps,
    onScroll(event: NativeSyntheticEvent<NativeScrollEvent>) {
      onNavScroll(event);
      if (photoBehind) scrolled.set(event.nativeEvent.contentOffset.y);
    },
    refreshControl: props.refreshControl,
    showsVerticalScrollIndicator: false,
    style: [{backgroundColor: look.content}, clear],
    contentContainerStyle: content,
  };
  const foot = <Text style={[styles.note, {color: look.note}]}>PELTO · MEET. PLAY. RISE.</Text>;
  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={[styles.page, {backgroundColor: look.surface}]}>
      {photoBehind && (
        <View style={styles.photo}>
          <Image source={photo} contentFit="cover" style={StyleSheet.absoluteFill} onError={props.onPhotoError} />
          <View style={[StyleSheet.absoluteFill, {backgroundColor: photoBehind.tint}]} />
          <View style={StyleSheet.absoluteFill}>
            <Melt ground={photoBehind.ground} />
          </View>
          <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor: look.surface}, dimmed]} />
        </View>
      )}
      {photo !== undefined && headerBottom > 0 && (
        <View style={[styles.photoFade, {height: headerBottom}]}>
          <HeaderFade id="sectionPhotoFade" soft extra={70} />
        </View>
      )}
      <View
        style={[styles.header, {backgroundColor: look.header}, clear]}
        onLayout={({nativeEvent: {layout}}) => setHeaderBottom(layout.y + layout.height)}
      >
        <View style={styles.headerRow}>
          <PeltoBrand compact />
          {props.headerActions}
        </View>
        {props.headerTicker && <View style={styles.ticker}>{props.headerTicker}</View>}
      </View>
      <View style={styles.area}>
        {props.data && props.renderItem ? (
          <RowList
            {...scroller}
            rows={props.data}
            renderRow={props.renderItem}
            keyOf={keyOf}
            rowHeight={150}
            atFirst={4}
            header={top}
            footer={foot}
          />
        ) : (
          <FlatList
            {...scroller}
            {...longList}
            data={rows}
            renderItem={({item}) => <SectionCard row={item} raised={look.raised} />}
            keyExtractor={cardKey}
            initialNumToRender={4}
            ItemSeparatorComponent={CardGap}
            ListHeaderComponent={top}
            ListFooterComponent={foot}
          />
        )}
        {photo === undefined && <TopFade color={look.fade} height={44} />}
      </View>
    </SafeAreaView>
  );
}

const keyOf = ({key}: {key: string}) => key;
const cardKey = (row: SectionRow) => row.key ?? row.title;
const CardGap = () => <View style={styles.gap} />;

const MELT_STOPS = Array.from({length: 21}, (_, stop) => stop / 20);

/** The photo's upper half stays clear, the lower half melts into the page. */
function Melt({ground}: {ground: readonly [number, number, number]}) {
  return (
    <Svg width="100%" height="100%">
      <Defs>
        <LinearGradient id="section-photo-melt" x1="0" y1="0.5" x2="0" y2="1">
          {MELT_STOPS.map(down => (
            <Stop key={down} offset={down} stopColor={`rgb(${ground.join(',')})`} stopOpacity={down ** 1.6} />
          ))}
        </LinearGradient>
      </Defs>
      <Rect width="100%" height="100%" fill="url(#section-photo-melt)" />
    </Svg>
  );
}

const styles = StyleSheet.create({
  page: {flex: 1},
  photo: {position: 'absolute', top: 0, left: 0, right: 0, height: 480, overflow: 'hidden', pointerEvents: 'none'},
  photoFade: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'none'},
  header: {zIndex: 2, paddingHorizontal: 16, paddingVertical: 10},
  headerRow: {minHeight: 30, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between'},
  ticker: {marginTop: 8},
  area: {flex: 1},
  content: {paddingHorizontal: 20, paddingTop: 27, paddingBottom: 110},
  intro: {marginBottom: 20},
  eyebrow: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 2},
  title: {fontFamily: Font.black, fontSize: 30, marginTop: 8},
  subtitle: {fontFamily: Font.regular, fontSize: 14, lineHeight: 21, marginTop: 7},
  action: {
    alignSelf: 'flex-start',
    paddingHorizontal: 16,
    paddingVertical: 12,
    marginBottom: 18,
    borderRadius: 11,
  },
  raisedAction: {paddingHorizontal: 18, borderBottomWidth: 3},
  actionText: {fontFamily: Font.extrabold, fontSize: 13},
  gap: {height: 11},
  note: {fontFamily: Font.regular, fontSize: 11, letterSpacing: 1.5, marginTop: 27, textAlign: 'center'},
});
