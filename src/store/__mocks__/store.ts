import { configureStore } from '@reduxjs/toolkit'
import { rootReducer } from 'src/store/rootReducer'

/** What tests get with `jest.mock('src/store/store')`: the whole state, without the app's workflows. */
export const store = configureStore({
  reducer: rootReducer,
  middleware: (getDefault) => getDefault({ immutableCheck: false, serializableCheck: false }),
})
