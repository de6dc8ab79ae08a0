/** The ms since the app's start. In some browsers the computer's sleep is missing. */
export const runningTime = () => performance.now()
