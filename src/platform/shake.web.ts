/** A browser on a desk can't be shaken, and one on a phone asks before it tells of movements. */
export const onShake: typeof import('./shake').onShake = () => () => {}
