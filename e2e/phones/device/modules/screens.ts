import { nativeModule } from '../native'

nativeModule('RNSModule', {})
