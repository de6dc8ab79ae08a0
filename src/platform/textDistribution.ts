import OtaClient from '@crowdin/ota-client'
import { buildSetting } from 'src/buildSettings'

interface Manifest {
  timestamp?: unknown
  language_mapping?: Record<string, { locale?: string } | null>
}

/** The newest publication of corrected texts in a Crowdin distribution. */
export async function newestPublication(
  distributionHash: string,
  getJson: (url: string) => Promise<unknown>
) {
  const host = buildSetting('CROWDIN_DISTRIBUTION_URL')
  let manifest: Manifest | undefined
  let failure: unknown

  async function get<Content>(url: string) {
    try {
      const content = await getJson(host ? url.replace(/^https:\/\/[^/]+/, host) : url)
      // The client asks for the manifest first, and doesn't pass all of it on.
      manifest ??= content as Manifest
      return content as Content
    } catch (error) {
      failure = error
      throw error
    }
  }

  // A client keeps the first manifest that it has read, so each check gets a new one.
  const client = new OtaClient(distributionHash, { httpClient: { get } })
  const timestamp: unknown = await client.getManifestTimestamp()
  if (typeof timestamp !== 'number') throw new Error('The manifest has no time stamp')

  return {
    timestamp,
    /** All that is published for one of the app's languages, unchecked. */
    async textsOf(locale: string): Promise<unknown> {
      const mapping = Object.entries(manifest?.language_mapping ?? {})
      const [code = locale] = mapping.find(([, entry]) => entry?.locale === locale) ?? []
      const texts = await client.getStringsByLocale(code)
      // The client takes a file that didn't arrive for an empty one. Nobody would ask for it again.
      if (failure) throw failure
      return texts
    },
  }
}
