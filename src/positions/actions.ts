import { createAction } from '@reduxjs/toolkit'

export const refreshPositions = createAction('POSITIONS/REFRESH_POSITIONS')

/** The gates have come after the refresh that wanted to know them. */
export const gatesOpenedLate = createAction('POSITIONS/GATES_OPENED_LATE')
