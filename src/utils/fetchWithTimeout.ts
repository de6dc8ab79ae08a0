import { FETCH_TIMEOUT_DURATION } from 'src/config'

/**
 * A request that is given up when no response has arrived within the limit. Reading the body
 * afterwards is not under the limit.
 */
export async function fetchWithTimeout(
  url: string,
  options?: RequestInit | null,
  duration = FETCH_TIMEOUT_DURATION
): Promise<Response> {
  const controller = new AbortController()
  const timer = setTimeout(() => controller.abort(), duration)
  try {
    return await fetch(url, { ...options, signal: controller.signal })
  } finally {
    clearTimeout(timer)
  }
}
