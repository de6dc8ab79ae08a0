import type { VerifyContext } from 'src/platform/walletConnect'
import { parseUrl } from 'src/utils/webAddress'

/** Nothing for an address without one: those would all count as the same. */
export function originOf(url: string) {
  const origin = parseUrl(url)?.origin
  return origin === 'null' ? undefined : origin
}

const LONGEST_HOST = 100

/**
 * A phone's `URL` leaves foreign letters as they are, where they could pass for ours. Of a long host the end
 * counts: it says whose it is.
 */
export function readableHost(host = '') {
  const text = host.replace(/[^!-~]/gu, (letter) => `\\u{${letter.codePointAt(0)!.toString(16)}}`)
  return text.length > LONGEST_HOST ? `…${text.slice(1 - LONGEST_HOST)}` : text
}

/** The address that a dapp claims, unless the SDK has seen one of its messages come from another. */
export function checkClaim(url: string, ...contexts: (VerifyContext | undefined)[]) {
  const verdicts = contexts.map((context) => context?.verified)
  const contradiction = verdicts.find((verdict) => verdict?.validation === 'INVALID')
  return {
    host: readableHost(parseUrl(contradiction?.origin ?? url)?.host),
    isDoubted: !!contradiction || verdicts.some((verdict) => verdict?.isScam),
  }
}
