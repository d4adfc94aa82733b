import {Stack} from 'expo-router';

export function AppTabs() {
  return <Stack screenOptions={{headerShown: false, animation: 'none'}} />;
}
