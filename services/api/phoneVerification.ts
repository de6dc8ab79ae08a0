/*
 * Proves that a wallet holds a phone number by way of a code sent by SMS. Asking for a code stores
 * an open verification under the wallet, and handing in the right code moves its number into the
 * account service's `phoneNumbers`, which other services read too. No message leaves the program:
 * the texts are collected in `messages`, to be read on the page or through a test route.
 */
import { randomInt, randomUUID } from 'node:crypto'
import { html } from '../html'
import { Refusal, Reply } from '../http'
import type { Service, World } from '../service'
import { accountService } from './account'
import { authorized } from './auth'

interface Verification {
  verificationId: string
  phoneNumber: string
  smsCode: string
  expiresAt: number
}

const CODE_LIFE_MS = 10 * 60_000

/** Links a phone number to a wallet by an SMS code, unlinks it, and takes the wallet's contacts. */
export function phoneVerificationService({ keep, use }: World) {
  const { phoneNumbers } = use(accountService)
  /** One for each wallet: a new code ends the one before. */
  const open = keep('verifications', new Map<string, Verification>())
  const messages = keep('sms', [] as { to: string; text: string }[])
  const uploads = keep('contactUploads', [] as object[])
  const numbersOf = (wallet: string) => phoneNumbers.get(wallet) ?? []

  /** Sends an SMS with a new code. */
  function sendCode(phoneNumber: string) {
    // A plus and 2 to 15 digits, the first of them not zero.
    if (!/^\+[1-9]\d{1,14}$/.test(phoneNumber)) throw new Refusal(400, 'Invalid phone number')
    // The number lies between 0 and 999999 and is padded to six digits, so 42 becomes "000042". It
    // must stay a string, or the zeros would be lost.
    const smsCode = String(randomInt(1_000_000)).padStart(6, '0')
    messages.push({ to: phoneNumber, text: `Your Zentavo code is ${smsCode}` })
    return { smsCode, expiresAt: Date.now() + CODE_LIFE_MS }
  }

  const service: Service = {
    gates: { save_contacts: true },

    routes: {
      'POST /api/verifyPhoneNumber': async (request) => {
        const wallet = await authorized(request)
        const { phoneNumber } = request.json<{ phoneNumber: string }>()
        // Looks only at this wallet's numbers, so another wallet may link the same one.
        if (numbersOf(wallet).includes(phoneNumber))
          throw new Refusal(400, 'Phone number already verified')
        const verificationId = randomUUID()
        // `sendCode` runs before `set`, so an invalid number throws and leaves the wallet's
        // earlier verification as it was.
        open.set(wallet, { verificationId, phoneNumber, ...sendCode(phoneNumber) })
        return { data: { verificationId } }
      },

      'POST /api/verifySmsCode': async (request) => {
        const wallet = await authorized(request)
        const given = request.json<Omit<Verification, 'expiresAt'>>()
        const wanted = open.get(wallet)
        // The id, the number and the code must all belong to the wallet's open verification. A
        // missing, expired or different one gets the same refusal.
        if (
          !wanted ||
          wanted.expiresAt < Date.now() ||
          wanted.verificationId !== given.verificationId ||
          wanted.phoneNumber !== given.phoneNumber ||
          wanted.smsCode !== given.smsCode
        ) {
          throw new Refusal(400, 'The code is wrong or too old')
        }
        // Removed on success, so a code links a number only once.
        open.delete(wallet)
        phoneNumbers.set(wallet, [...numbersOf(wallet), wanted.phoneNumber])
        return new Reply(200)
      },

      'POST /api/revokePhoneNumber': async (request) => {
        const wallet = await authorized(request)
        const { phoneNumber } = request.json<{ phoneNumber: string }>()
        // A number that isn't linked is no error. After the last one an empty list remains.
        phoneNumbers.set(
          wallet,
          numbersOf(wallet).filter((number) => number !== phoneNumber)
        )
        return new Reply(200)
      },

      'POST /api/saveContacts': async (request) => {
        uploads.push({ wallet: await authorized(request), ...request.json<object>() })
        return new Reply(200)
      },

      'GET /test/sms': () => messages,
      'GET /test/contactUploads': () => uploads,
    },

    section: {
      title: 'SMS',
      body: () => html`
        <p>What the wallet's service has sent to phones, the newest first. A code holds for ten minutes.</p>
        <ul>${messages
          .slice(-10)
          .reverse()
          .map(({ to, text }) => html`<li>${to}: <code>${text}</code></li>`)}</ul>`,
    },
  }
  // `sendCode` stores just the message; a caller has to keep the code and its expiry and compare
  // them itself.
  return { ...service, sendCode }
}
