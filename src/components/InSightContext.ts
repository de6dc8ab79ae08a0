import { createContext } from 'react'
import type { View } from 'react-native'

/**
 * To be called when something appears that must not escape whoever types: its screen scrolls to it if need be.
 * Without a view it's the field that is typed into.
 */
export const InSightContext = createContext<(view?: View | null) => void>(() => {})
