import { expoModule, noted } from '../native'

// The package asks for all of them as it loads.
for (const name of [
  'ExponentAccelerometer',
  'ExpoBarometer',
  'ExponentDeviceMotion',
  'ExponentGyroscope',
  'ExpoLightSensor',
  'ExponentMagnetometer',
  'ExponentMagnetometerUncalibrated',
  'ExponentPedometer',
]) {
  expoModule(name, noted(name, 'setUpdateInterval'))
}
