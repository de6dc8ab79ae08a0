import { configureStore } from '@reduxjs/toolkit'
import { connectStore } from 'src/root/connectStore'
import { rootReducer } from 'src/root/rootReducer'

/** The whole state, without the app's workflows and without a file. */
export const store = configureStore({
  reducer: rootReducer,
  middleware: (getDefault) => getDefault({ immutableCheck: false, serializableCheck: false }),
})
connectStore(store)
