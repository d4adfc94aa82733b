import type {ReactNode} from 'react';
import {StyleSheet, Text, View} from 'react-native';
import {adminStyles} from '@/admin/adminStyles';
import {BinButton} from '@/admin/BinButton';
import {Card} from '@/admin/Card';
import {Toggle} from '@/kit/Toggle';

interface Props {
  /** A small picture of it. */
  thumb: ReactNode;
  title: string;
  /** Above the title. */
  over?: string;
  status: string;
  removeLabel: string;
  onRemove: () => void;
  /** Whether members see it; without `onPublish` there is no switch. */
  published?: boolean;
  onPublish?: (published: boolean) => void;
}

/** Something that operators have published: they take it off, put it back or delete it. */
export function PublishedRow({thumb, title, over, status, removeLabel, onRemove, published, onPublish}: Props) {
  return (
    <Card style={styles.row}>
      {thumb}
      <View style={adminStyles.fill}>
        {over && (
          <Text numberOfLines={1} style={adminStyles.caption}>
            {over}
          </Text>
        )}
        <Text numberOfLines={2} style={adminStyles.strong}>
          {title}
        </Text>
        <Text style={adminStyles.muted}>{status}</Text>
      </View>
      {onPublish && <Toggle accessibilityLabel={`${title}: yayında`} value={published} onValueChange={onPublish} />}
      <BinButton label={removeLabel} onPress={onRemove} />
    </Card>
  );
}

const styles = StyleSheet.create({
  row: {flexDirection: 'row', alignItems: 'center', gap: 10},
});
