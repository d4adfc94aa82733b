import {Text, View} from 'react-native';
import {adminStyles} from '@/admin/adminStyles';
import {Ic} from '@/kit/Ic';
import {Pressable} from '@/kit/Pressable';
import type {Unranked} from '@/matches/players';

interface Props {
  members: Unranked[];
  onChange: (members: Unranked[]) => void;
}

/** Members that the operator has chosen. A tap takes one out again. */
export const PickedMembers = ({members, onChange}: Props) =>
  members.length > 0 && (
    <View style={adminStyles.wrapRow}>
      {members.map(({id, name}) => (
        <Pressable
          key={id}
          accessibilityRole="button"
          accessibilityLabel={`${name} çıkar`}
          style={[adminStyles.chip, adminStyles.chipOn]}
          onPress={() => onChange(members.filter(member => member.id !== id))}
        >
          <Text style={[adminStyles.chipText, adminStyles.chipTextOn]}>
            {`${name}  `}
            <Ic name="close" size={12} />
          </Text>
        </Pressable>
      ))}
    </View>
  );
