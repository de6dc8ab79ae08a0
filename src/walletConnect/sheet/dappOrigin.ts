import type { TFunction } from 'i18next'
import type { VerifyContext } from 'src/platform/walletConnect'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { isPartOfSite, parseUrl } from 'src/utils/webAddress'

/** Nothing for an address without one: those would all count as the same. */
export function originOf(url: string) {
  const origin = parseUrl(url)?.origin
  return origin === 'null' ? undefined : origin
}

const OWN_HOST = parseUrl(
  DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG].defaultValues.links.web
)?.host

export const isOwnHost = (host: string) => !!OWN_HOST && isPartOfSite(host, OWN_HOST)

/** No more than `quoted` leaves, which would cut the end. */
const LONGEST_HOST = 80

/**
 * A phone's `URL` leaves foreign letters as they are, where they could pass for ours. Of a long host the end
 * counts: it says whose it is.
 */
export function readableHost(host = '') {
  const text = host.replace(/[^!-~]/gu, (letter) => `\\u{${letter.codePointAt(0)!.toString(16)}}`)
  return text.length > LONGEST_HOST ? `…${text.slice(1 - LONGEST_HOST)}` : text
}

/**
 * The address that a dapp claims, unless the SDK has seen one of its messages come from another. Often nobody
 * has seen where they come from.
 */
export function checkClaim(t: TFunction, url: string, ...contexts: (VerifyContext | undefined)[]) {
  const verdicts = contexts.map((context) => context?.verified)
  const contradiction = verdicts.find((verdict) => verdict?.validation === 'INVALID')
  const isProven = !contradiction && verdicts.some((verdict) => verdict?.validation === 'VALID')
  const claimed = parseUrl(contradiction?.origin ?? url)?.host ?? ''
  const passesForUs = isOwnHost(claimed)
  const host = passesForUs ? '' : readableHost(claimed)
  return {
    host,
    shownHost:
      host && !contradiction && !isProven ? t('walletConnectRequest.saysItIs', { host }) : host,
    isProven,
    isRefuted: !!contradiction,
    isScam: verdicts.some((verdict) => verdict?.isScam),
  }
}
