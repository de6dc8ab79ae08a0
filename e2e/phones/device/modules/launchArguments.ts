import { nativeModule } from '../native'

nativeModule('LaunchArguments', { value: {} })
