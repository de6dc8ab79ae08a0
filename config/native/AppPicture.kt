package app.zentavo.picture

import android.os.Build
import android.view.WindowManager.LayoutParams.FLAG_SECURE
import expo.modules.kotlin.functions.Queues
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

/** The picture of the app in the phone's list of open apps. */
class AppPicture : Module() {
  override fun definition() = ModuleDefinition {
    Name("AppPicture")

    AsyncFunction("allow") { isAllowed: Boolean ->
      val activity = appContext.currentActivity
      if (Build.VERSION.SDK_INT >= Build.VERSION_CODES.TIRAMISU) {
        activity?.setRecentsScreenshotEnabled(isAllowed)
      } else {
        // Before Android 13 only together with the user's own screenshots.
        activity?.window?.setFlags(if (isAllowed) 0 else FLAG_SECURE, FLAG_SECURE)
      }
    }.runOnQueue(Queues.MAIN)
  }
}
