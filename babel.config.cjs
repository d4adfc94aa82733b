// Browsers run animations as they stand: the copy of their code that phones need stays out of there.
module.exports = api => {
  const isBrowser = api.caller(caller => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', {worklets: !isBrowser}]],
    plugins: isBrowser ? [['react-native-worklets/plugin', {omitNativeOnlyData: true}]] : [],
  };
};
