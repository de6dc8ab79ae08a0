/*
 * Checks that pbkdf2Sha512 keeps its native object reachable after a call. Node's own PBKDF2 does
 * the work of the mocked object, and a forced collection then shows whether a strong reference is
 * left.
 */
import { pbkdf2Sync } from 'node:crypto'
import { setFlagsFromString } from 'node:v8'
import { runInNewContext } from 'node:vm'

// The phones' file: without its ending the browser's would come.
const { pbkdf2Sha512 } = require('./pbkdf2.ts') as typeof import('./pbkdf2')

/**
 * Weak, so that the test itself doesn't keep the object alive.
 */
let native: WeakRef<object>

function mockNative() {
  const object = {
    async pbkdf2(password: ArrayBuffer, salt: ArrayBuffer, rounds: number, length: number) {
      const [key, grains] = [new Uint8Array(password), new Uint8Array(salt)]
      // Copied, because the buffer behind a Node Buffer may be larger than the key.
      return new Uint8Array(pbkdf2Sync(key, grains, rounds, length, 'sha512')).buffer
    },
  }
  native = new WeakRef(object)
  return object
}
jest.mock('react-native-nitro-modules', () => ({
  NitroModules: { createHybridObject: () => mockNative() },
}))

test('no collection takes the native object, which works on a thread that it cannot see', async () => {
  const bytes = (text: string) => new TextEncoder().encode(text)
  const key = await pbkdf2Sha512(bytes('password'), bytes('salt'), 1, 64)
  expect(Buffer.from(key).toString('hex')).toMatch(/^867f70cf1ade02cf/)

  setFlagsFromString('--expose_gc')
  await new Promise((resolve) => setTimeout(resolve)) // until then a new reference holds its object
  // The flag adds gc only to contexts made after it is set, hence a new one.
  runInNewContext('gc')()
  expect(native.deref()).toBeDefined()
})
