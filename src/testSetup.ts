import 'react-native-gesture-handler/jestSetup';
import {configure} from '@testing-library/react-native';

// Some tests wait for the real backend, and a busy machine may take its time.
configure({asyncUtilTimeout: 15_000});
