import ExpoModulesCore
import UIKit

/** The picture of the app in the phone's list of open apps. */
class AppPicture: Module {
  private var isAllowed = true
  private var cover: UIView?

  func definition() -> ModuleDefinition {
    Name("AppPicture")

    AsyncFunction("allow") { (isAllowed: Bool) in
      self.isAllowed = isAllowed
    }.runOnQueue(.main)

    // The phone takes the picture after this.
    OnAppEntersBackground {
      MainActor.assumeIsolated {
        guard !self.isAllowed, let window = SceneGeometry.keyWindow() else { return }
        let cover = UIView(frame: window.bounds)
        cover.backgroundColor = .white
        window.addSubview(cover)
        self.cover = cover
      }
    }

    OnAppEntersForeground {
      MainActor.assumeIsolated {
        self.cover?.removeFromSuperview()
        self.cover = nil
      }
    }
  }
}
