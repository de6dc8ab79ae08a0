import { bytesToHex } from '@noble/hashes/utils'
import { ApiError, hasStatus } from 'src/api/ApiError'
import type { Schema } from 'src/api/checked'
import { type RequestOptions, request } from 'src/api/request'
import { dateText, time } from 'src/api/schemas'
import { cookiesFor } from 'src/platform/cookies'
import { randomBytes } from 'src/platform/random'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import * as v from 'valibot'
import type { Address } from 'viem'
import { createSiweMessage } from 'viem/siwe'

const TAG = 'siwe/SiweSession'

export interface SiweConfig {
  accountAddress: string
  chainId: number
  sessionDurationMs: number
  loginUrl: string
  clockUrl: string
  /** Of each request, in ms. */
  timeout: number
  /** Go with every request, also to the clock and the login. */
  headers?: Record<string, string>
  /** Signs a personal message with the account's key. */
  sign: (message: string) => Promise<string>
}

const clockReply = v.object({ time: v.union([time, v.pipe(dateText, v.transform(Date.parse))]) })

/** A session by Sign-In with Ethereum (EIP-4361). The server keeps it in a cookie. */
export class SiweSession {
  /** By the device's clock, which may be far from the server's. */
  private endsAt = 0

  constructor(private readonly config: SiweConfig) {}

  isLoggedIn(): boolean {
    return Date.now() < this.endsAt
  }

  /**
   * A refusal is a plain error without a status, so that nobody takes the login's 404 or 409 for the
   * answer to the request that needed it.
   */
  async login(): Promise<void> {
    const { accountAddress, chainId, sessionDurationMs, loginUrl, sign } = this.config
    const serverLead = await this.serverLead()
    const now = Date.now()
    const message = createSiweMessage({
      domain: new URL(loginUrl).hostname,
      address: accountAddress as Address,
      statement: 'Sign in with Ethereum',
      uri: loginUrl,
      version: '1',
      chainId,
      nonce: bytesToHex(randomBytes(16)),
      issuedAt: new Date(now + serverLead),
      expirationTime: new Date(now + serverLead + sessionDurationMs),
    })
    const signature = await sign(message)
    try {
      await request(loginUrl, this.inSession({ json: { message, signature } }))
    } catch (error) {
      const isRefusal = error instanceof ApiError && error.kind === 'status'
      throw isRefusal ? new Error(`Received error response on login: ${error.body}`) : error
    }
    this.endsAt = now + sessionDurationMs
  }

  /** As `request` of the HTTP client, after a login unless the session is live. */
  request<Reply>(url: string, options: RequestOptions & { reply: Schema<Reply> }): Promise<Reply>
  request(url: string, options?: RequestOptions): Promise<void>
  async request(url: string, options: RequestOptions = {}): Promise<unknown> {
    if (!this.isLoggedIn()) await this.login()
    try {
      return await request(url, this.inSession(options))
    } catch (error) {
      // The server may have forgotten the session. The next request signs in anew.
      if (hasStatus(error, 401)) this.endsAt = 0
      throw error
    }
  }

  /** What the device holds for the login's address, by name. */
  getCookies(): Promise<Record<string, string>> {
    return cookiesFor(this.config.loginUrl)
  }

  private inSession(options: RequestOptions = {}): RequestOptions {
    const { timeout, headers } = this.config
    return {
      timeout,
      ...options,
      headers: { ...headers, ...options.headers },
      credentials: 'include',
    }
  }

  /** The least by which the server's clock is ahead: it refuses a message from its future. */
  private async serverLead(): Promise<number> {
    try {
      const asked = Date.now()
      const { time } = await request(this.config.clockUrl, {
        ...this.inSession(),
        reply: clockReply,
        failure: ({ body }) => `Received error response from clock endpoint: ${body}`,
      })
      const answered = Date.now()
      const diff = Math.floor((time - asked + (time - answered)) / 2)
      const maxError = Math.floor((answered - asked) / 2)
      return diff - maxError
    } catch (error) {
      Logger.error(TAG, 'Could not take the issued-at time from the server', ensureError(error))
      return 0
    }
  }
}
