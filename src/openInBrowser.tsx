/// <reference types="expo/types/metro-require" />
import {registerRootComponent} from 'expo';
import {ExpoRoot} from 'expo-router';
import {LateScreen} from '@/kit/LateScreen';

// The way in comes with the page; every other screen is fetched when it is first opened.
const wayIn = require.context('./routes', true, /(_layout|\/auth)\.tsx$/);
const all = require.context('./routes', true, /\.tsx$/, 'lazy');
const loaded = new Map(wayIn.keys().map(file => [file, wayIn(file)]));

async function load(file: string) {
  const route = await all(file);
  loaded.set(file, route);
  return route.default;
}

function late(file: string) {
  load(file).catch(() => {}); // on its way before React comes to it
  return {default: () => <LateScreen name={file} load={() => load(file)} loaded={() => loaded.get(file)?.default} />};
}

const routes = Object.assign((file: string) => loaded.get(file) ?? late(file), all);

const App = () => <ExpoRoot context={routes} />;

// An error that is caught while the page's script still runs makes the browser read all of it again, so this comes after.
queueMicrotask(() => registerRootComponent(App));

// Later screens then open at once, and without a network.
setTimeout(async () => {
  for (const file of all.keys()) await load(file).catch(() => {});
}, 5000);
