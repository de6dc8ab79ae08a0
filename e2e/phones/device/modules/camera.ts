import { expoModule, expoView, promised } from '../native'

const answer = (granted: boolean) => ({ granted, canAskAgain: true })

expoModule('ExpoCamera', {
  ViewPrototypes: {},
  ...promised({
    getCameraPermissionsAsync: () => answer(false),
    requestCameraPermissionsAsync: () => answer(true),
  }),
})
expoView('ExpoCamera', ['facing', 'barcodeScannerEnabled'], ['onBarcodeScanned', 'onMountError'])
