import { requireNativeModule } from 'expo'

const clock = requireNativeModule<{ now: () => number }>('BootTime')

/** The ms since the phone's start, its sleep included. Nobody can set this clock. */
export const runningTime = () => clock.now()
