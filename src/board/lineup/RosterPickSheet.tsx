import background from '@assets/images/match-layer-doubles.jpg';
import {Image} from 'expo-image';
import {useMemo} from 'react';
import {ScrollView, StyleSheet, Text, useWindowDimensions, View} from 'react-native';
import {GestureHandlerRootView} from 'react-native-gesture-handler';
import Animated, {useReducedMotion} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';
import {CloseButton} from '@/kit/CloseButton';
import {color} from '@/kit/color';
import {dotRoom, Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Modal} from '@/kit/Modal';
import {Pressable} from '@/kit/Pressable';
import {useCoversApp} from '@/kit/useCoversApp';
import {BenchCard} from './BenchCard';
import {Celebration} from './Celebration';
import {ConfirmButton} from './ConfirmButton';
import {DragGhost} from './DragGhost';
import {cornerOf, LineupCourt} from './LineupCourt';
import {useLineupDrag} from './lineupDrag';
import {type LineupControls, useLineup} from './useLineup';

interface Props {
  /** The listing; without one the sheet is closed. */
  postId: string | null;
  onClose: () => void;
}

/** Whoever manages a listing chooses who plays on which side, or lets chance choose. */
export function RosterPickSheet({postId, onClose}: Props) {
  return postId && <LineupSheet key={postId} postId={postId} onClose={onClose} />;
}

function LineupSheet({postId, onClose}: {postId: string; onClose: () => void}) {
  useCoversApp();
  const still = useReducedMotion();
  const insets = useSafeAreaInsets();
  const window = useWindowDimensions();
  const lineup = useLineup(postId, onClose);
  const {listing, doubles, slots, filled, joiners, busy, settled} = lineup;

  // Beside the court the sheet needs about 440 of the height. A smaller court would hide its players' names: then it scrolls.
  const room = window.height - insets.top - insets.bottom - 440;
  const width = Math.min(window.width - 32, Math.max(290, Math.min(420, room / 1.08)));
  const {drag, sheetRef, courtRef} = useLineupDrag(
    useMemo(() => slots.map(slot => ({slot, ...cornerOf(slot, doubles, width)})), [slots, doubles, width]),
  );
  const reports = {onDragStart: lineup.startDrag, onDrop: lineup.drop, onDragEnd: lineup.endDrag};

  return (
    <Modal
      transparent
      animationType={still ? 'none' : 'fade'}
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={lineup.close}
    >
      {/* On Android a finger's drags stay in the window where their root is. */}
      <GestureHandlerRootView style={styles.sheet}>
        <Image source={background} blurRadius={22} contentFit="cover" style={StyleSheet.absoluteFill} />
        <View style={styles.scrim} />
        <Animated.View ref={sheetRef} collapsable={false} style={styles.frame}>
          <ScrollView
            scrollEnabled={lineup.dragged === null}
            showsVerticalScrollIndicator={false}
            contentContainerStyle={[styles.page, {paddingTop: insets.top + 10, paddingBottom: insets.bottom + 12}]}
          >
            <View style={styles.header}>
              <View style={styles.titles}>
                <Text style={styles.kicker}>
                  <Ic name="people" size={12} />
                  {`  SENİN İLANIN · ${listing?.format ?? ''}`}
                </Text>
                <Text role="heading" style={styles.title}>
                  Kadronu kur
                </Text>
                <Text style={styles.soft}>Oyuncuyu sürükleyip korttaki yerine bırak</Text>
              </View>
              <CloseButton onPress={lineup.close} />
            </View>
            <LineupCourt courtRef={courtRef} width={width} lineup={lineup} drag={drag} reports={reports} />
            <BenchHeader lineup={lineup} />
            {lineup.bench.length > 0 ? (
              <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.bench}>
                <View style={styles.cards}>
                  {lineup.bench.map((candidate, index) => (
                    <BenchCard
                      key={candidate.joiner.id}
                      {...candidate}
                      index={index}
                      selected={lineup.selected === candidate.joiner.id}
                      faded={lineup.dragged === candidate.joiner.id}
                      onTap={lineup.tapJoiner}
                      drag={drag}
                      reports={reports}
                    />
                  ))}
                </View>
              </ScrollView>
            ) : (
              <Text style={styles.empty}>
                {joiners.length
                  ? 'Herkes yerleşti. Kadroyu onaylayabilirsin.'
                  : 'Henüz katılmak isteyen yok. Arkadaşlarını davet et.'}
              </Text>
            )}
            {lineup.warning && (
              <Text role="alert" style={styles.warning}>
                <Ic name="warning" size={14} />
                <Text style={styles.strong}>{'  Bu kadroyla maç puansız olur.'}</Text>
                {` ${lineup.warning}`}
              </Text>
            )}
            <Text style={styles.legend}>
              Çerçeve rengi istediği takım: <Text style={styles.lime}>T1</Text>
              {' · '}
              <Text style={styles.white}>T2</Text>
              {' · '}
              <Text style={styles.lime}>fark etmez</Text>. Kortta oyuncuyu sürükleyip yer değiştir, aşağı bırakıp geri
              al.
            </Text>
            <View style={styles.foot}>
              <ConfirmButton
                ready={filled === slots.length}
                busy={busy}
                label={`Kadroyu onayla · ${filled}/${slots.length}`}
                onPress={lineup.confirm}
              />
            </View>
          </ScrollView>
          <DragGhost joiner={lineup.joinerOf(lineup.dragged)} drag={drag} />
        </Animated.View>
        {settled && <Celebration {...settled} onDone={lineup.close} />}
      </GestureHandlerRootView>
    </Modal>
  );
}

function BenchHeader({lineup}: {lineup: LineupControls}) {
  const {ownerPlays, random, slots, filled, joiners, locked, rolling} = lineup;
  return (
    <View style={styles.benchHeader}>
      <View style={styles.titles}>
        <Text style={styles.joiners}>KATILMAK İSTEYENLER · {joiners.length}</Text>
        <Text style={styles.soft}>{`${random ? 'Rastgele seçildi · ' : ''}${filled}/${slots.length} yer dolu`}</Text>
        {!ownerPlays && !locked && (
          <Pressable accessibilityRole="button" hitSlop={8} onPress={lineup.stepBackIn}>
            <Text style={styles.stepIn}>
              <Ic name="person-add" size={12} />
              {'  Sen oynamıyorsun · Kendini geri ekle'}
            </Text>
          </Pressable>
        )}
      </View>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="Rastgele seç"
        accessibilityState={{disabled: locked}}
        disabled={locked}
        style={[styles.dice, rolling && styles.rolling]}
        onPress={lineup.askToDraw}
      >
        <Text style={styles.diceText}>
          <Ic name="dice" size={15} />
          {rolling ? '  Seçiliyor…' : '  Rastgele seç'}
        </Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  sheet: {flex: 1, backgroundColor: color.page},
  scrim: {...StyleSheet.absoluteFill, backgroundColor: 'rgba(10,13,17,0.82)'},
  frame: {flex: 1},
  page: {flexGrow: 1, gap: 12, paddingHorizontal: 16},
  header: {flexDirection: 'row', alignItems: 'flex-start', gap: 12},
  titles: {flex: 1, gap: 1},
  kicker: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 0.8, color: color.accent},
  title: {...dotRoom, fontFamily: Font.displayBlack, fontSize: 27, lineHeight: 31, color: color.text},
  soft: {fontFamily: Font.regular, fontSize: 13, lineHeight: 18, color: color.soft},
  benchHeader: {flexDirection: 'row', alignItems: 'center', gap: 10},
  joiners: {fontFamily: Font.extrabold, fontSize: 11, letterSpacing: 0.2, color: color.text},
  stepIn: {fontFamily: Font.bold, fontSize: 12.5, lineHeight: 20, color: color.accent},
  dice: {
    minHeight: 42,
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 21,
    borderWidth: 1,
    borderColor: 'rgba(221,244,0,0.5)',
    backgroundColor: 'rgba(221,244,0,0.1)',
  },
  rolling: {borderColor: color.accent, backgroundColor: 'rgba(221,244,0,0.3)'},
  diceText: {fontFamily: Font.bold, fontSize: 13, color: color.accent},
  bench: {flexGrow: 0, marginHorizontal: -16},
  cards: {flexDirection: 'row', gap: 8, paddingHorizontal: 16, paddingTop: 4},
  empty: {fontFamily: Font.medium, fontSize: 14, lineHeight: 20, color: color.soft, paddingVertical: 18},
  warning: {
    padding: 12,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,159,67,0.6)',
    fontFamily: Font.regular,
    fontSize: 13,
    lineHeight: 19,
    color: '#FFD9B0',
    backgroundColor: 'rgba(255,159,67,0.14)',
  },
  strong: {fontFamily: Font.bold},
  legend: {fontFamily: Font.regular, fontSize: 11.5, lineHeight: 16, color: color.faint},
  lime: {fontFamily: Font.bold, color: color.accent},
  white: {fontFamily: Font.bold, color: '#FFFFFF'},
  foot: {flexGrow: 1, justifyContent: 'flex-end'},
});
