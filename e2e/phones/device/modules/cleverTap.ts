import { constants, emitter, idle, nativeModule } from '../native'

nativeModule('CleverTapReact', { ...emitter, ...constants({}), ...idle('setLibrary') })
