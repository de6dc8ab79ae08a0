/** In ms: more than the nodes behind a gateway lag. */
export const NODE_LAG = 20_000
/** In ms. */
export const LOOK_PAUSE = 1000
