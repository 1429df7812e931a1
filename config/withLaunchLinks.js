// Lets the app follow each link once. When Android reopens a window, it passes the link that first
// opened it again, which cannot be told from a second tap. And React Native loses a link that reaches
// a reopened window before its script runs.
const { withMainActivity } = require('expo/config-plugins');

const ON_CREATE = /( *)override fun onCreate\(savedInstanceState: Bundle\?\) \{\n/;

const FORGET_OLD_LINK = `
    val isFromRecentApps = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) intent.data = null
`;

const REMEMBER_NEW_LINK = `  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
  }

`;

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    const { contents } = mod.modResults;
    if (!ON_CREATE.test(contents)) throw new Error('The main activity has no onCreate to change.');
    mod.modResults.contents = contents
      .replace(
        'import android.os.Build\n',
        'import android.content.Intent\nimport android.os.Build\n',
      )
      .replace(ON_CREATE, (start) => REMEMBER_NEW_LINK + start + FORGET_OLD_LINK.slice(1));
    return mod;
  });
