const {readdirSync} = require('node:fs');
const {join} = require('node:path');
const {getDefaultConfig} = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const {getTransformOptions} = config.transformer;

// A module runs when it is first used, and not at the start. What has to run earlier is imported for its effect alone:
// import './x'. Browsers load the tabs' code soon after the start, in pieces of its own: there it runs as soon as it comes,
// and not when a member first opens the tab.
const ofTabs = ['board', 'ranking'].flatMap(name => {
  const folder = join(__dirname, 'src', name);
  return readdirSync(folder, {recursive: true}).map(file => [join(folder, file), true]);
});
config.transformer.getTransformOptions = async (entries, options, dependenciesOf) => {
  const {transform} = await getTransformOptions(entries, options, dependenciesOf);
  const inlineRequires = !options.dev && (options.platform !== 'web' || {blockList: Object.fromEntries(ofTabs)});
  return {transform: {...transform, inlineRequires}};
};

// The build writes its settings into the code and keeps the result, so other settings need a result of their own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

module.exports = config;
