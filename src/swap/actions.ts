import { createAction } from '@reduxjs/toolkit'

export const swapSuccess = createAction('swap/swapSuccess')
