import { pbkdf2Sha512 } from 'src/platform/pbkdf2'
import { generateKeysFromMnemonic } from 'src/web3/keyDerivation'
import { figure, medianTimes } from './measure'

const ROUNDS = 40
const phrase = 'legal winner thank year wave sausage worth useful legal winner thank yellow'

/** How long a phrase takes to become a key, against the key stretching that nobody gets around. */
export async function phraseKey(): Promise<string> {
  const [password, salt] = [phrase, 'mnemonic'].map((text) => new TextEncoder().encode(text))
  const times = await medianTimes(
    ROUNDS,
    () => generateKeysFromMnemonic(phrase),
    () => pbkdf2Sha512(password!, salt!, 2048, 64)
  )
  return figure('Key from a 12-word phrase, against the bare PBKDF2', ...times)
}
