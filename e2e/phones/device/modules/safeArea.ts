import { constants, nativeModule } from '../native'
import { INSETS, WINDOW } from '../window'

nativeModule(
  'RNCSafeAreaContext',
  constants({ initialWindowMetrics: { insets: INSETS, frame: { x: 0, y: 0, ...WINDOW } } })
)
