/** On phones the analytics client has native halves, which describe the device. */
export function provideAnalyticsContext(): void {}
