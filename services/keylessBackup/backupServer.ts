/*
 * Pairs a phone number with a random key share, and an address with an encrypted phrase. A caller
 * proves the number with the code sent to it, gets the share and a token, and spends that token to
 * store a backup under an address. Reading and deleting need no phone: they take the address from
 * the session that the `siwe` routes open. The maps come from `keep`, and two of them are also
 * returned for other code to look into.
 */
import { randomBytes, randomUUID } from 'node:crypto'
import { phoneVerificationService } from '../api/phoneVerification'
import { siweServer } from '../api/siwe'
import { Refusal, Reply, type Routes } from '../http'
import type { World } from '../service'

/** Gives each phone number its key share, and keeps the encrypted phrases. */
export function backupServer(world: World) {
  const { keep, use } = world
  const { sendCode } = use(phoneVerificationService)
  /** One for each number: a new code ends the one before. */
  const codes = keep('backupCodes', new Map<string, { smsCode: string; expiresAt: number }>())
  const keyshares = keep('backupKeyshares', new Map<string, string>())
  /** Each stores one backup. */
  const tokens = keep('backupTokens', new Set<string>())
  const backups = keep('backups', new Map<string, string>())
  const siwe = siweServer(world, {
    cookie: 'backup-session',
    clockPath: '/api/clock',
    loginPath: '/api/cloudBackupLogin',
    sessionDurationMs: 300_000,
  })

  const routes: Routes = {
    ...siwe.routes,

    'POST /api/issueSmsCode': (request) => {
      const { phoneNumber } = request.json<{ phoneNumber: string }>()
      codes.set(phoneNumber, sendCode(phoneNumber))
      return new Reply(200)
    },

    'POST /api/issueZentavoKeyshare': (request) => {
      const { phoneNumber, smsCode } = request.json<{ phoneNumber: string; smsCode: string }>()
      const wanted = codes.get(phoneNumber)
      // A refused try leaves the entry in place, so a mistyped code can be entered again until it
      // expires.
      if (!wanted || wanted.expiresAt < Date.now() || wanted.smsCode !== smsCode) {
        throw new Refusal(400, 'The code is wrong or too old')
      }
      // Spent at once, so that one code cannot earn two tokens.
      codes.delete(phoneNumber)
      // A returning number must get the share it had before, or whatever was derived from that
      // share could not be derived again.
      if (!keyshares.has(phoneNumber)) keyshares.set(phoneNumber, randomBytes(32).toString('hex'))
      const token = randomUUID()
      tokens.add(token)
      return { keyshare: keyshares.get(phoneNumber), token }
    },

    'POST /api/storeEncryptedMnemonic': (request) => {
      const {
        encryptedMnemonic,
        encryptionAddress = '',
        token = '',
      } = request.json<Record<string, string>>()
      if (!tokens.has(token)) throw new Refusal(401, 'The token does not hold')
      // Taking lower case alone keeps one address from having two backups under two spellings.
      if (!encryptedMnemonic || !/^0x[\da-f]{40}$/.test(encryptionAddress)) {
        throw new Refusal(400, 'No phrase, or no address in lower case')
      }
      if (backups.has(encryptionAddress)) throw new Refusal(409, 'A backup exists already')
      // Spent after all the checks, so a caller refused with 400 or 409 can try again with the
      // same token.
      tokens.delete(token)
      backups.set(encryptionAddress, encryptedMnemonic)
      return new Reply(200)
    },

    'GET /api/getEncryptedMnemonic': (request) => {
      const encryptedMnemonic = backups.get(siwe.signedIn(request))
      if (!encryptedMnemonic) throw new Refusal(404, 'No backup')
      return { encryptedMnemonic }
    },

    'DELETE /api/deleteEncryptedMnemonic': (request) => {
      if (!backups.delete(siwe.signedIn(request))) throw new Refusal(404, 'No backup')
      return new Reply(200)
    },
  }
  return { routes, backups, keyshares }
}
