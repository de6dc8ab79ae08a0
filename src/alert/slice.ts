import { createAction, createSlice, original } from '@reduxjs/toolkit'
import type { Alert } from 'src/alert/types'

/** Shows an alert. Features dispatch it by the functions of actions.ts. */
export const showAlert = createAction<Alert>('ALERT/SHOW')

export const hideAlert = createAction('ALERT/HIDE')

export const { reducer } = createSlice({
  name: 'alert',
  initialState: null as Alert | null,
  reducers: {},
  extraReducers: (builder) =>
    builder
      // A copy: an action that a screen keeps and dispatches again shows a new alert.
      .addCase(showAlert, (_state, { payload }) => ({ ...payload }))
      .addCase(hideAlert, () => null)
      // The alert's own action does what the alert asked for, so the alert has served. The very same
      // object is meant: an equal action from elsewhere says nothing about the alert.
      .addDefaultCase((state, action) =>
        state && original(state)?.action === action ? null : state
      ),
})
