import { isAndroid, setup } from '../link'
import { nativeModule } from '../native'

// An iPhone passes on only what a developer's machine has launched the app with.
nativeModule('LaunchArguments', { value: (isAndroid && setup.extras) || {} })
