import {useWindowDimensions} from 'react-native';

/** Whether a row holds so little that its texts need a second line. */
export const useSmallPhone = (): boolean => useWindowDimensions().width < 360;
