import {useQuery} from '@tanstack/react-query';
import type {Href} from 'expo-router';
import type {ReactElement, ReactNode} from 'react';
import {ActivityIndicator, type RefreshControlProps, ScrollView, StyleSheet, Text, View} from 'react-native';
import {SafeAreaView} from 'react-native-safe-area-context';
import {isAdminQuery} from '@/account/BlocksProvider';
import {useMemberId} from '@/account/useMemberId';
import {BackButton} from '@/kit/BackButton';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {KeyboardRoom} from '@/kit/KeyboardRoom';
import {LoadFailed} from '@/kit/LoadFailed';
import {Notice} from '@/kit/Notice';
import {useClearEnd} from '@/kit/useClearEnd';
import {A} from './A';
import {adminStyles} from './adminStyles';
import {useIsAdmin} from './useIsAdmin';

interface Props {
  title: string;
  subtitle?: string;
  children: ReactNode;
  /** At the right end of the header. */
  right?: ReactNode;
  /** False when the content scrolls by itself. */
  scroll?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Where "back" leads when there is nothing to go back to. */
  backTo?: Href;
  /** What other members read. */
  refusal?: string;
}

/** The frame of every page for operators. Other members see that it isn't theirs, and none of its content. */
export function AdminPage(props: Props) {
  const content = useClearEnd(styles.content);
  const {title, subtitle, children, right, scroll = true, refreshControl, backTo = '/admin'} = props;
  const {refusal = 'Bu sayfa sadece yöneticiye açık.'} = props;
  const isAdmin = useIsAdmin();
  const {isLoadingError, refetch} = useQuery(isAdminQuery(useMemberId()));
  return (
    <SafeAreaView edges={['top', 'left', 'right']} style={styles.page}>
      <View style={styles.header}>
        {/* The console itself is closed to other members too. */}
        <BackButton disc parent={isAdmin === false ? '/' : backTo} />
        <View style={styles.copy}>
          <Text style={styles.eyebrow}>
            <Ic name="shield-checkmark" size={11} />
            {'  PELTO YÖNETİM'}
          </Text>
          <Text numberOfLines={1} role="heading" style={styles.title}>
            {title}
          </Text>
          {isAdmin && subtitle && (
            <Text numberOfLines={1} style={adminStyles.muted}>
              {subtitle}
            </Text>
          )}
        </View>
        {isAdmin && right}
      </View>
      {isLoadingError && <LoadFailed message="Yetkin kontrol edilemedi." onRetry={refetch} />}
      {isAdmin === null && !isLoadingError && <ActivityIndicator color={A.accent} style={styles.message} />}
      {isAdmin === false && <Notice icon="lock-closed-outline" title={refusal} />}
      {isAdmin && (
        <KeyboardRoom style={styles.fill}>
          {scroll ? (
            <ScrollView
              refreshControl={refreshControl}
              keyboardShouldPersistTaps="handled"
              maintainVisibleContentPosition={READING}
              contentContainerStyle={content}
            >
              {children}
            </ScrollView>
          ) : (
            children
          )}
        </KeyboardRoom>
      )}
    </SafeAreaView>
  );
}

/** What comes in above, while the page is read again, moves nothing that the operator has scrolled to; browsers do so by themselves. */
const READING = {minIndexForVisible: 0, autoscrollToTopThreshold: 10};

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: A.page},
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingTop: 8,
    paddingBottom: 12,
    borderBottomWidth: 1,
    borderBottomColor: A.line,
  },
  copy: {flex: 1, minWidth: 0, gap: 1},
  eyebrow: {fontFamily: Font.black, fontSize: 10, letterSpacing: 1.4, color: A.accent},
  title: {fontFamily: Font.black, fontSize: 20, lineHeight: 26, color: A.text},
  message: {marginTop: 48},
  content: {padding: 16, paddingBottom: 48},
  fill: {flex: 1},
});
