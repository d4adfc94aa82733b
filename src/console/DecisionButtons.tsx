import {View} from 'react-native';
import {AdminButton} from '@/admin/AdminButton';
import {adminStyles} from '@/admin/adminStyles';

interface Props {
  approveLabel?: string;
  /** Which of the two is being sent. */
  running: 'approved' | 'rejected' | null;
  onDecide: (decision: 'approved' | 'rejected') => void;
}

/** Grants what a member asks for, or doesn't. */
export const DecisionButtons = ({approveLabel = 'Onayla', running, onDecide}: Props) => (
  <View style={adminStyles.row}>
    <AdminButton
      kind="ok"
      icon="checkmark-circle-outline"
      label={approveLabel}
      busy={running === 'approved'}
      disabled={running !== null}
      style={adminStyles.fill}
      onPress={() => onDecide('approved')}
    />
    <AdminButton
      kind="danger"
      icon="close-circle-outline"
      label="Reddet"
      busy={running === 'rejected'}
      disabled={running !== null}
      style={adminStyles.fill}
      onPress={() => onDecide('rejected')}
    />
  </View>
);
