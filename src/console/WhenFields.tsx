import {View} from 'react-native';
import {adminStyles} from '@/admin/adminStyles';
import {TextField} from '@/admin/TextField';

interface Props {
  date: string;
  time: string;
  onChange: (change: {date: string} | {time: string}) => void;
}

/** A day and an hour, as they are typed. */
export const WhenFields = ({date, time, onChange}: Props) => (
  <View style={adminStyles.row}>
    <TextField
      value={date}
      onChangeText={text => onChange({date: text})}
      placeholder="GG.AA.YYYY"
      accessibilityLabel="Tarih"
      style={adminStyles.fill}
    />
    <TextField
      value={time}
      onChangeText={text => onChange({time: text})}
      placeholder="SS:DD"
      accessibilityLabel="Saat"
      style={adminStyles.fill}
    />
  </View>
);
