const { withMainActivity } = require('expo/config-plugins')
const { insertLines, insertLinesAfter } = require('./insertLines')

const dropForeignExtras = [
  "// A web page's link may bring extras, which would pass for those of a push message.",
  'if (intent.hasCategory(Intent.CATEGORY_BROWSABLE)) intent.replaceExtras(Bundle())',
]

/** The link or push message of an intent opens something once, and not before JavaScript can take it. */
const withStartIntent = (config) =>
  withMainActivity(
    withMainActivity(config, insertLinesAfter({ 'super.onCreate(': ['intent.data = link'] })),
    insertLines({
      'import android.os.Build': ['import android.content.Intent'],
      'super.onCreate(': [
        '// A re-created activity and one from the recents get an intent whose link has been followed.',
        'val isOld = intent.flags and Intent.FLAG_ACTIVITY_LAUNCHED_FROM_HISTORY != 0',
        'if (savedInstanceState != null || isOld) intent = Intent(Intent.ACTION_MAIN)',
        ...dropForeignExtras,
        "// Vendors' clients look at each activity that is made. CleverTap's tells its maker the link, and some",
        '// links are keys to money.',
        'val link = intent.data',
        'intent.data = null',
      ],
      'override fun onCreate(': [
        'override fun onNewIntent(intent: Intent) {',
        ...dropForeignExtras.map((line) => `  ${line}`),
        '  super.onNewIntent(intent)',
        '  // React Native drops a link that comes while it starts, and then reads it from here.',
        '  this.intent = intent',
        '}',
        '',
      ],
    })
  )

module.exports = { withStartIntent }
