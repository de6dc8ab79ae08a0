import { isAndroid } from '../link'
import { expoModule, noted } from '../native'

const methods = isAndroid ? ['performHapticsAsync'] : ['impactAsync', 'notificationAsync']
expoModule('ExpoHaptics', noted('Haptics', ...methods))
