/*
 * Tells which wallet sent a request, from a header of the form `name address:signature`.
 * `signerOf` recovers the signer of a fixed typed message and compares it with the address in the
 * header; `authorized` answers 401 if that gives nobody.
 */
import { type Hex, recoverTypedDataAddress } from 'viem'
import { Refusal, type Request } from '../http'
import { keys } from '../keys'
import { networks } from '../tokens'

/** Who signed an authorization header, in lower case; nothing when it doesn't hold. */
export async function signerOf(
  header = '',
  chainId: number = networks['celo-alfajores'].chainId
): Promise<string | undefined> {
  const [, name, address, signature] = /^(\S+) (0x[\da-f]{40}):(0x[\da-f]+)$/i.exec(header) ?? []
  // A header that doesn't fit the pattern gives no name and ends here.
  if (name !== keys.registryName) {
    return undefined
  }
  const signer = await recoverTypedDataAddress({
    domain: { name, version: '1', chainId },
    types: { Message: [{ name: 'content', type: 'string' }] },
    primaryType: 'Message',
    message: { content: `${name.toLowerCase()} auth message` },
    signature: signature as Hex,
  }).catch(() => undefined)
  const found = signer?.toLowerCase()
  // Recovery can yield an address for a signature of something else, so only this comparison ties
  // it to the claimed one.
  return found === address!.toLowerCase() ? found : undefined
}

/** The wallet that asks; anybody else is refused. */
export async function authorized({ headers }: Request): Promise<string> {
  const signer = await signerOf(headers.authorization)
  if (!signer) {
    throw new Refusal(401, 'The authorization header does not hold')
  }
  return signer
}
