import { pbkdf2Sha512 } from '../../src/platform/pbkdf2.web'

// Node has the browser's cryptography, so it takes the browser's version of this facility.
const facility = (name: string) => require.resolve(`../../src/platform/${name}`)
require.cache[facility('pbkdf2')] = require.cache[facility('pbkdf2.web')]
const { generateKeysFromMnemonic } =
  require('../../src/backup/keyDerivation') as typeof import('../../src/backup/keyDerivation')

const ROUNDS = 40
const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'

async function millisecondsOf(step: () => Promise<unknown>): Promise<number> {
  const times: number[] = []
  for (let round = 0; round < ROUNDS; round++) {
    const start = performance.now()
    await step()
    times.push(performance.now() - start)
  }
  return times.sort((a, b) => a - b)[ROUNDS / 2]!
}

/** How long a phrase takes to become a key, against the key stretching that nobody gets around. */
export async function benchPhraseKey(): Promise<void> {
  const [password, salt] = [phrase, 'mnemonic'].map((text) => new TextEncoder().encode(text))
  const stretching = await millisecondsOf(() => pbkdf2Sha512(password!, salt!, 2048, 64))
  const key = await millisecondsOf(() => generateKeysFromMnemonic(phrase))
  console.info(
    `Key from a 12-word phrase: ${(key / stretching).toFixed(1)} times the bare PBKDF2 (${key.toFixed(1)} ms against ${stretching.toFixed(1)} ms)`
  )
}

if (require.main === module) {
  benchPhraseKey()
}
