import { Buffer } from 'buffer'

// The SDK's check of a dapp's origin needs it.
globalThis.Buffer ??= Buffer
