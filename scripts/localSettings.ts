import { loadSettings } from '../config/load'

/** The settings of the default build with the local services at another address. */
export function localSettings(servicesUrl: string): Record<string, string> {
  const host = new URL(servicesUrl).host
  return Object.fromEntries(
    Object.entries(loadSettings('local')).map(([name, value]) => [
      name,
      value.replaceAll('localhost:4310', host),
    ])
  )
}
