import { wrap } from '@sentry/react-native'
import type { ComponentType } from 'react'

/** The root component as the error reporter wraps it, to learn when the app came up and what was tapped. */
export const reportingRoot = (Root: ComponentType): ComponentType => wrap(Root)
