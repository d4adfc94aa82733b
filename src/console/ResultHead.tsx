import {StyleSheet, Text, View} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Tag} from '@/admin/Tag';
import {upper} from '@/kit/upper';
import type {MatchResult} from '@/matches/matchRecords';

/** Which match a result is of. */
export const ResultHead = ({result: {format, post, status}}: {result: MatchResult}) => (
  <View style={styles.head}>
    <Text style={[adminStyles.caption, adminStyles.fill]}>
      {`${upper(format)} · ${post?.match_date ?? ''} ${post?.match_time ?? ''}`}
    </Text>
    {status === 'disputed' && <Tag label="İTİRAZ" tone={A.danger} />}
  </View>
);

const styles = StyleSheet.create({head: {flexDirection: 'row', alignItems: 'center', gap: 8}});
