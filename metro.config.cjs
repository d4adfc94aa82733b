const {getDefaultConfig} = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const {getTransformOptions} = config.transformer;

// A module runs when it is first used, and not at the start. What has to run earlier is imported for its effect alone:
// import './x'.
config.transformer.getTransformOptions = async (entries, options, dependenciesOf) => {
  const {transform} = await getTransformOptions(entries, options, dependenciesOf);
  return {transform: {...transform, inlineRequires: !options.dev}};
};

// The build writes its settings into the code and keeps the result, so other settings need a result of their own.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify(settings.sort());

module.exports = config;
