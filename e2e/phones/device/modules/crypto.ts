import { randomFillSync, randomUUID } from 'node:crypto'
import { expoModule } from '../native'

expoModule('ExpoCrypto', {
  randomUUID: () => randomUUID(),
  getRandomValues: (array: Uint8Array) => randomFillSync(array),
})
expoModule('ExpoCryptoAES', { EncryptionKey: class {}, SealedData: class {} })
