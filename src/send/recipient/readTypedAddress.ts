import { NetworkNotOfferedError } from 'src/send/codeNetwork'
import { type Payment, readPayment } from 'src/send/payLink'

/** What a typed or pasted text asks for, or the network that keeps it from being paid. */
export function readTyped(text: string): { payment?: Payment; refusedNetwork?: string } {
  try {
    return { payment: readPayment(text) }
  } catch (error) {
    return { refusedNetwork: error instanceof NetworkNotOfferedError ? error.network : undefined }
  }
}

/** The address, in lower case, that a typed or pasted text leads to. */
export const readTypedAddress = (text: string): string | undefined =>
  readTyped(text).payment?.address.toLowerCase()
