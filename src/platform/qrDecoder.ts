/** Phones have a decoder of their own. */
export function provideQrDecoder(): void {}
