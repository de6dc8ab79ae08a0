import type { ComponentType } from 'react'
import type { ViewProps } from 'react-native'
import { GestureHandlerRootView } from 'react-native-gesture-handler'

/** The view below which gestures are recognized. */
export const GestureRoot: ComponentType<ViewProps> = GestureHandlerRootView
