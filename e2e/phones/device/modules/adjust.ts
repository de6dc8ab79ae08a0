import { anyMethod, emitter, nativeModule } from '../native'

nativeModule('Adjust', anyMethod())
nativeModule('AdjustEventEmitter', emitter)
