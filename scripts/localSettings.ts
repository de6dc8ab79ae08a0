import { loadSettings } from '../config/load'

/** The settings of the default build with the local services at another address. */
export function localSettings(servicesUrl: string): Record<string, string> {
  const { host, port } = new URL(servicesUrl)
  return Object.fromEntries(
    Object.entries(loadSettings('local')).map(([name, value]) => [
      name,
      value.replaceAll('localhost:4310', host).replaceAll('127.0.0.1:4310', `127.0.0.1:${port}`),
    ])
  )
}
