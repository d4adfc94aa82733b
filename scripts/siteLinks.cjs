// Expo runs this when it builds the app for a phone: links to listings and polls on the product's site then open the app.
const site = process.env.EXPO_PUBLIC_SITE_URL;

module.exports = config => {
  if (!site) return config;
  const data = {scheme: 'https', host: new URL(site).host, pathPrefix: '/ilan'};
  const category = ['BROWSABLE', 'DEFAULT'];
  const intentFilters = [{action: 'VIEW', autoVerify: true, data, category}];
  return {...config, android: {...config.android, intentFilters}};
};
