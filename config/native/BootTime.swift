import Darwin
import ExpoModulesCore

class BootTime: Module {
  func definition() -> ModuleDefinition {
    Name("BootTime")

    Function("now") {
      return Double(clock_gettime_nsec_np(CLOCK_MONOTONIC_RAW)) / 1_000_000
    }
  }
}
