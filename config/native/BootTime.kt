package app.zentavo.clock

import android.os.SystemClock
import expo.modules.kotlin.modules.Module
import expo.modules.kotlin.modules.ModuleDefinition

class BootTime : Module() {
  override fun definition() = ModuleDefinition {
    Name("BootTime")

    Function("now") {
      SystemClock.elapsedRealtime().toDouble()
    }
  }
}
