import {router} from 'expo-router';
import {StyleSheet, Text} from 'react-native';
import {A} from '@/admin/A';
import {adminStyles} from '@/admin/adminStyles';
import {Font} from '@/kit/Font';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';

interface Props {
  id: string;
  name: string;
  /** In small type behind the name. */
  note?: string;
}

/** A member's name, which opens the page where operators act on them. */
export function MemberLink({id, name, note}: Props) {
  return (
    <Pressable accessibilityRole="link" hitSlop={8} onPress={() => router.push(`/admin/member/${id}`)}>
      <Text style={adminStyles.strong}>
        {name}
        {note && <Text style={adminStyles.muted}>{`  ${note}`}</Text>}
        <Text style={styles.link}>
          {'  Üye\u00a0sayfası\u00a0'}
          <Ic name="chevron-forward" size={11} />
        </Text>
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({link: {fontFamily: Font.bold, fontSize: 12, color: A.accent2}});
