import { isAndroid } from '../link'
import { nativeModule, noted } from '../native'

if (isAndroid) nativeModule('RNRestart', noted('RNRestart', 'restart'))
