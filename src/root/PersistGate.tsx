import { type PropsWithChildren, useSyncExternalStore } from 'react'
import { persistor } from 'src/root/store'

/** Draws nothing until the stored state is in the store. */
export default function PersistGate({ children }: PropsWithChildren) {
  return useSyncExternalStore(persistor.subscribe, persistor.isRehydrated) ? children : null
}
