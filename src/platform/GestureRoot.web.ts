import { View } from 'react-native'

/** In the browser each gesture listens to its own element, so the library can wait for the first one. */
export const GestureRoot: typeof import('./GestureRoot').GestureRoot = View
