import { request } from 'src/api/request'
import { webAddress } from 'src/api/schemas'
import { APP_BUNDLE_ID, APP_STORE_ID, DYNAMIC_LINK_DOMAIN_URI_PREFIX } from 'src/config'
import { DynamicConfigs } from 'src/statsig/constants'
import { getDynamicConfigParams } from 'src/statsig/index'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { appendPath } from 'src/utils/text'
import type { NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

const webLink = (path: string) =>
  appendPath(
    getDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG]).links.web,
    path
  )

function linkHost() {
  if (!DYNAMIC_LINK_DOMAIN_URI_PREFIX) throw new Error('This build names no host for its links')
  return new URL(DYNAMIC_LINK_DOMAIN_URI_PREFIX).origin
}

/** Opens `link` in the app, or else leads to the app's store. Made here, without a request. */
function longLink(link: string): string {
  const query = new URLSearchParams({
    link,
    apn: APP_BUNDLE_ID,
    ibi: APP_BUNDLE_ID,
    ...(APP_STORE_ID && { isi: APP_STORE_ID }),
  })
  // Messengers end a link at some dots and dashes.
  return `${linkHost()}/?${String(query).replaceAll('.', '%2E').replaceAll('-', '%2D')}`
}

export async function createInviteLink(address: string): Promise<string> {
  const { shortLink } = await request(`${linkHost()}/shortLinks`, {
    json: { longDynamicLink: longLink(webLink(`share/${address}`)) },
    reply: v.object({ shortLink: webAddress }),
  })
  return shortLink
}

export async function resolveShortLink(shortLink: string): Promise<string> {
  const { link } = await request(shortLink, {
    headers: { Accept: 'application/json' },
    reply: v.object({ link: webAddress }),
  })
  return link
}

/** Stays long: the key is money, and the service that shortens links must not learn it. */
export const createJumpstartLink = async (privateKey: string, networkId: NetworkId) =>
  longLink(webLink(`jumpstart/${privateKey}/${networkId}`))
