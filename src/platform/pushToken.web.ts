/** Push messages go to phones only. */
export const readPushToken: typeof import('./pushToken').readPushToken = async () => null
