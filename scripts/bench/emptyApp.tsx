import 'src/platform/runtime'
import { Text } from 'react-native'
import { registerApp } from 'src/platform/host'

// The same framework with nothing in it: what the wallet's start is measured against.
registerApp('Empty', () => () => <Text>Empty</Text>)
