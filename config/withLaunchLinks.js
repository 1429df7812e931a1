// Lets the app follow each link and each tapped notification once. When Android makes a window anew, it
// passes the intent that first opened it again, with its link or notification, even if somebody else
// has signed in since. And a link or notification that reaches such a window before its script runs
// would be lost.
const { CodeGenerator, withMainActivity } = require('expo/config-plugins');

const ON_CREATE = /override fun onCreate\(savedInstanceState: Bundle\?\) \{/;

const CHANGES = [
  {
    tag: 'intent-import',
    anchor: /^import android\.os\.Build$/,
    offset: 0,
    newSrc: 'import android.content.Intent',
  },
  {
    tag: 'new-intent',
    anchor: ON_CREATE,
    offset: 0,
    newSrc: `  override fun onNewIntent(intent: Intent) {
    setIntent(intent)
    super.onNewIntent(intent)
    val extras = intent.extras
    if (extras != null && extras.containsKey("google.message_id")) {
      expo.modules.notifications.notifications.NotificationManager.onNotificationResponseFromExtras(extras)
    }
  }
`,
  },
  {
    tag: 'old-intent',
    anchor: ON_CREATE,
    offset: 1,
    newSrc: `    val isFromRecentApps = (intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY) != 0
    if (savedInstanceState != null || isFromRecentApps) intent = Intent()`,
  },
];

/** @type {import('expo/config-plugins').ConfigPlugin} */
module.exports = (config) =>
  withMainActivity(config, (mod) => {
    // Replaces what an earlier run has written.
    for (const change of CHANGES) {
      const { contents: src } = mod.modResults;
      const merged = CodeGenerator.mergeContents({ src, comment: '//', ...change });
      mod.modResults.contents = merged.contents;
    }
    return mod;
  });
