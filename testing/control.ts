import type { Services } from 'services/start'

/** The codes that were sent to a number by SMS, the oldest first. */
export const codesFor = async (services: Services, number: string) =>
  (await control<{ to: string; text: string }[]>(services, '/sms'))
    .filter(({ to }) => to === number)
    .map(({ text }) => text.slice(-6))

/** Calls a control of the services, such as "/gates" or "/next": a POST with a body, a GET without. */
// biome-ignore lint/suspicious/noExplicitAny: a test says by its expectations what the answer is
export async function control<Answer = any>({ urls }: Services, path: string, body?: object) {
  const response = await fetch(`${urls.test}${path}`, {
    method: body ? 'POST' : 'GET',
    body: JSON.stringify(body),
  })
  const text = await response.text()
  if (!response.ok) throw new Error(`${path} answered ${response.status}: ${text}`)
  return (text ? JSON.parse(text) : undefined) as Answer
}
