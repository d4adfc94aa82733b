// Expo runs this when it builds the app for a phone.
const {mkdirSync, writeFileSync} = require('node:fs');
const {withAndroidManifest, withDangerousMod} = require('expo/config-plugins');

// Two phones with one session end it on both. `allowBackup` keeps it out of the cloud, but not out of a direct move to a new phone.
const everything = ['root', 'file', 'database', 'sharedpref', 'external'].map(
  domain => `<exclude domain="${domain}" path="."/>`,
);
const rules = `<data-extraction-rules>
  <cloud-backup>${everything.join('')}</cloud-backup>
  <device-transfer>${everything.join('')}</device-transfer>
</data-extraction-rules>`;

module.exports = config => {
  const withRules = withDangerousMod(config, [
    'android',
    project => {
      const resources = `${project.modRequest.platformProjectRoot}/app/src/main/res/xml`;
      mkdirSync(resources, {recursive: true});
      writeFileSync(`${resources}/stays_here.xml`, rules);
      return project;
    },
  ]);
  return withAndroidManifest(withRules, project => {
    const [app] = project.modResults.manifest.application;
    app.$['android:dataExtractionRules'] = '@xml/stays_here';
    app.$['android:supportsRtl'] = 'false'; // the app is Turkish whatever the phone's language is
    return project;
  });
};
