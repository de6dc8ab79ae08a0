const { withMainApplication } = require('expo/config-plugins')
const { insertLines } = require('./insertLines')

/** On Android a short process of its own ends the app and starts it again. It needs nothing of the app. */
const withRestart = (config) =>
  withMainApplication(
    config,
    insertLines({
      'import android.app.Application': ['import java.io.File'],
      'super.onCreate(': ['if (":phoenix" in File("/proc/self/cmdline").readText()) return'],
    })
  )

module.exports = { withRestart }
