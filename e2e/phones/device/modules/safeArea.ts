import { constants, nativeModule } from '../native'
import { INSETS, WINDOW } from '../views'

nativeModule(
  'RNCSafeAreaContext',
  constants({ initialWindowMetrics: { insets: INSETS, frame: { x: 0, y: 0, ...WINDOW } } })
)
