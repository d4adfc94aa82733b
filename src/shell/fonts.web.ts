import Ionicons from '@expo/vector-icons/Ionicons';
import {LeagueSpartan_800ExtraBold} from '@expo-google-fonts/league-spartan/800ExtraBold';
import {LeagueSpartan_900Black} from '@expo-google-fonts/league-spartan/900Black';
import {Outfit_400Regular} from '@expo-google-fonts/outfit/400Regular';
import {Outfit_500Medium} from '@expo-google-fonts/outfit/500Medium';
import {Outfit_600SemiBold} from '@expo-google-fonts/outfit/600SemiBold';
import {Outfit_700Bold} from '@expo-google-fonts/outfit/700Bold';
import {Outfit_800ExtraBold} from '@expo-google-fonts/outfit/800ExtraBold';
import {Outfit_900Black} from '@expo-google-fonts/outfit/900Black';
import {loadAsync} from 'expo-font';

// Begun here, they arrive while the rest of the app still starts. Until then the plain ground shows, and no icon as an empty box.
const app = document.getElementById('root');
Object.assign(app?.style ?? {}, {opacity: '0', pointerEvents: 'none'});
loadAsync({
  ...Ionicons.font,
  Outfit_400Regular,
  Outfit_500Medium,
  Outfit_600SemiBold,
  Outfit_700Bold,
  Outfit_800ExtraBold,
  Outfit_900Black,
  LeagueSpartan_800ExtraBold,
  LeagueSpartan_900Black,
})
  .catch(() => {})
  .finally(() => Object.assign(app?.style ?? {}, {opacity: '', pointerEvents: ''}));
