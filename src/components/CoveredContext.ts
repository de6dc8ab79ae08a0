import { createContext } from 'react'

/** Whether something covers the app, such as the PIN lock. What draws outside the app's tree then hides. */
export const CoveredContext = createContext(false)
