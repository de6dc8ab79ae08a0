import { expoModule, expoView, promised } from '../native'
import { permission } from '../permissions'

const camera = permission(true)
const state = () => ({ granted: camera.isGranted(), canAskAgain: camera.canAskAgain() })

expoModule('ExpoCamera', {
  ViewPrototypes: {},
  ...promised({
    getCameraPermissionsAsync: state,
    requestCameraPermissionsAsync() {
      camera.ask()
      return state()
    },
  }),
})
expoView('ExpoCamera', ['facing', 'barcodeScannerEnabled'], ['onBarcodeScanned', 'onMountError'])
