import { reloadAppAsync } from 'expo'

/** Starts the app again from its entry, as after a cold start. */
export const restart = () => reloadAppAsync()
