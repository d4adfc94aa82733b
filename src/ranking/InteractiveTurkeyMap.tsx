import {StyleSheet} from 'react-native';
import WebView from 'react-native-webview';
import {type MapTapMessage, tapOf} from './mapPage';

interface Props {
  page: string;
  onTap: (tap: MapTapMessage) => void;
}

/** Shows the map's page and hears what is tapped in it. */
export function InteractiveTurkeyMap({page, onTap}: Props) {
  return (
    <WebView
      source={{html: page}}
      originWhitelist={['*']}
      scrollEnabled={false}
      nestedScrollEnabled // else the page around it would take a finger that moves the map
      bounces={false}
      overScrollMode="never"
      textZoom={100} // its figures stand in circles of one size
      style={styles.map}
      onMessage={({nativeEvent}) => {
        const tap = tapOf(nativeEvent.data);
        if (tap) onTap(tap);
      }}
    />
  );
}

const styles = StyleSheet.create({map: {flex: 1, backgroundColor: 'transparent'}});
