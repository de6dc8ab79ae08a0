/** On phones the analytics client's native half describes the device. */
export function provideAnalyticsContext(): void {}
