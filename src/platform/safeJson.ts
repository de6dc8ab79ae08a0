// In place of the WalletConnect SDK's own (metro.config.js, jest.config.js). That takes minutes for a long run of
// digits, and breaks what it reads when a text within holds a long number: also all that the SDK has stored.

/** A text or a number. What is searched is sound JSON, so each match is whole and the search never goes back. */
const TOKEN = /"[^"\\]*(?:\\.[^"\\]*)*"|-?\d[\d.eE+-]*/g

const withoutLoss = (token: string) =>
  /^-?\d{16,}$/.test(token) && !Number.isSafeInteger(Number(token)) ? `"${token}"` : token

/** The value of a JSON text, with integers that no number can hold as texts; the text itself when it is no JSON. */
export function safeJsonParse(text: unknown) {
  if (typeof text !== 'string') throw new Error(`Cannot parse a value of type ${typeof text}`)
  try {
    const value = JSON.parse(text)
    return /\d{16}/.test(text) ? JSON.parse(text.replace(TOKEN, withoutLoss)) : value
  } catch {
    return text
  }
}

/** The SDK's own form for its few integers of any length. */
export const safeJsonStringify = (value: unknown): string =>
  typeof value === 'string'
    ? value
    : (JSON.stringify(value, (_, each) => (typeof each === 'bigint' ? `${each}n` : each)) ?? '')
