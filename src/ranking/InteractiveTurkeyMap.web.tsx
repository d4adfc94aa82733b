import {useEffect, useEffectEvent, useRef} from 'react';
import {type MapTapMessage, tapOf} from './mapPage';

interface Props {
  page: string;
  onTap: (tap: MapTapMessage) => void;
}

/** Shows the map's page in a frame that can do nothing but run, and hears what is tapped in it. */
export function InteractiveTurkeyMap({page, onTap}: Props) {
  const frame = useRef<HTMLIFrameElement>(null);
  const hear = useEffectEvent((event: MessageEvent) => {
    const tap = event.source === frame.current?.contentWindow ? tapOf(event.data) : null;
    if (tap) onTap(tap);
  });
  useEffect(() => {
    const listener = (event: MessageEvent) => hear(event);
    window.addEventListener('message', listener);
    return () => window.removeEventListener('message', listener);
  }, []);
  return <iframe ref={frame} title="Türkiye haritası" srcDoc={page} sandbox="allow-scripts" style={fill} />;
}

const fill = {border: 0, width: '100%', height: '100%'};
