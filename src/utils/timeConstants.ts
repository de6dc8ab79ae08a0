export const ONE_HOUR_IN_MILLIS = 3_600_000
export const ONE_DAY_IN_MILLIS = 86_400_000
