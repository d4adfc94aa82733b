import {useFocusEffect} from 'expo-router';
import {useCallback} from 'react';
import {BackHandler} from 'react-native';

/**
 * While this screen is in front, the phone's back key or gesture does `onBack`; without one it leaves the screen. Browsers
 * also need to know how many steps lead back.
 */
export function useSystemBack(onBack?: () => void, _steps?: number): void {
  useFocusEffect(
    useCallback(() => {
      if (!onBack) return;
      const listener = BackHandler.addEventListener('hardwareBackPress', () => {
        onBack();
        return true;
      });
      return () => listener.remove();
    }, [onBack]),
  );
}
