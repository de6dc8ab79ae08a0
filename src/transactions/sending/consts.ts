/** In ms. For so long a review may show, and have signed, the gas price that it has asked for. */
export const PREPARATION_LIFETIME = 30_000
