import { anyMethod, nativeModule } from '../native'

nativeModule('RNGestureHandlerModule', anyMethod({ install: () => true }))
