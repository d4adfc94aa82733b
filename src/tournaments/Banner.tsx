import {StyleSheet, Text} from 'react-native';
import {Font} from '@/kit/Font';
import {Ic, type IconName} from '@/kit/Ic';

interface Props {
  icon: IconName;
  /** Of its border, icon and text. */
  tone: string;
  children: string;
}

/** A short notice across a tournament's page. */
export const Banner = ({icon, tone, children}: Props) => (
  <Text style={[styles.banner, {color: tone, borderColor: tone}]}>
    <Ic name={icon} size={17} />
    {'  '}
    {children}
  </Text>
);

const styles = StyleSheet.create({
  banner: {
    padding: 15,
    borderRadius: 20,
    borderWidth: 1,
    backgroundColor: 'rgba(10,13,17,0.4)',
    fontFamily: Font.bold,
    fontSize: 15,
    lineHeight: 21,
    textAlign: 'center',
  },
});
