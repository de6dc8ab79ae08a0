import { anyMethod, nativeModule } from '../native'

nativeModule('RNCWebViewModule', anyMethod())
