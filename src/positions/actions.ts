import { createAction } from '@reduxjs/toolkit'

export const refreshPositions = createAction('POSITIONS/REFRESH_POSITIONS')
