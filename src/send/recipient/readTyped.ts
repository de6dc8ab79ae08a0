import { PaymentRefusal } from 'src/send/codeNetwork'
import { type Payment, readPayment } from 'src/send/payLink'

/** What a typed or pasted text asks for, or why it pays nobody. */
export function readTyped(text: string): { payment?: Payment; refusal?: PaymentRefusal } {
  try {
    return { payment: readPayment(text) }
  } catch (error) {
    return { refusal: error instanceof PaymentRefusal ? error : undefined }
  }
}

/** The address, in lower case, that a typed or pasted text leads to. */
export const readTypedAddress = (text: string): string | undefined =>
  readTyped(text).payment?.address.toLowerCase()
