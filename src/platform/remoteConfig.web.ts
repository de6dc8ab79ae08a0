import { buildSetting } from 'src/buildSettings'
import { keyValueStore } from 'src/platform/keyValueStore'
import { randomBytes } from 'src/platform/random'
import type { RemoteConfigValue } from './remoteConfig'

// The service's own web client can't be pointed at another host, so this speaks its HTTP interface:
// register the installation once, then ask for the values in its name.

const apiKey = buildSetting('FIREBASE_API_KEY') ?? ''
const projectId = buildSetting('FIREBASE_PROJECT_ID') ?? ''
const appId = buildSetting('FIREBASE_APP_ID') ?? ''
const hostOf = (service: string) =>
  buildSetting('FIREBASE_API_URL') ?? `https://${service}.googleapis.com`

const STORED_UNDER = 'firebaseInstallation'

interface Installation {
  fid: string
  token: string
  /** ms */
  expiresAt: number
}

async function post<Reply>(url: string, headers: Record<string, string>, body: object) {
  const response = await fetch(url, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', ...headers },
    body: JSON.stringify(body),
  })
  if (!response.ok) {
    throw new Error(`Remote configuration: ${url} answered ${response.status}`)
  }
  return (await response.json()) as Reply
}

/** 22 characters of URL-safe base64, whose first four bits are 0111. */
function newInstallationId() {
  const bytes = randomBytes(17)
  bytes[0] = 0b0111_0000 + (bytes[0]! % 16)
  return btoa(String.fromCharCode(...bytes))
    .replace(/\+/g, '-')
    .replace(/\//g, '_')
    .slice(0, 22)
}

async function getInstallation(): Promise<Installation> {
  const stored = await keyValueStore.get(STORED_UNDER)
  const known: Installation | null = stored && JSON.parse(stored)
  if (known && known.expiresAt > Date.now()) {
    return known
  }
  const fid = known?.fid ?? newInstallationId()
  const registered = await post<{ fid?: string; authToken: { token: string; expiresIn: string } }>(
    `${hostOf('firebaseinstallations')}/v1/projects/${projectId}/installations`,
    { 'x-goog-api-key': apiKey },
    { fid, authVersion: 'FIS_v2', appId, sdkVersion: 'w:0.6.0' }
  )
  const installation = {
    fid: registered.fid ?? fid,
    token: registered.authToken.token,
    expiresAt: Date.now() + Number.parseInt(registered.authToken.expiresIn, 10) * 1000,
  }
  await keyValueStore.set(STORED_UNDER, JSON.stringify(installation))
  return installation
}

const readable = (value: string | number | boolean): RemoteConfigValue => ({
  asString: () => String(value),
  asNumber: () => Number(value) || 0,
  asBoolean: () => /^(1|true|t|yes|y|on)$/i.test(String(value)),
})

export const remoteConfig: typeof import('./remoteConfig').remoteConfig = {
  isConfigured: () => Boolean(apiKey && projectId && appId),

  async fetch(defaults) {
    const { fid, token } = await getInstallation()
    const { state, entries = {} } = await post<{
      state?: string
      entries?: Record<string, string>
    }>(
      `${hostOf('firebaseremoteconfig')}/v1/projects/${projectId}/namespaces/firebase:fetch?key=${apiKey}`,
      { 'If-None-Match': '*' },
      {
        sdk_version: '0.6.0',
        app_instance_id: fid,
        app_instance_id_token: token,
        app_id: appId,
        language_code: navigator.language,
      }
    ).catch(async (error) => {
      // The token may be the reason: one noted while the clock was wrong would count as valid for years.
      await keyValueStore.set(STORED_UNDER, JSON.stringify({ fid, expiresAt: 0 }))
      throw error
    })
    // The service always tells it, also when it has no entries. A gateway's error may come as a success.
    if (!state) throw new Error('Remote configuration: the answer is not the service’s')
    return Object.fromEntries(
      Object.entries({ ...defaults, ...entries }).map(([key, value]) => [key, readable(value)])
    )
  },
}
