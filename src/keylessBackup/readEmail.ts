import { base64urlnopad } from '@scure/base'

/** Who has signed in, as the sign-in's token says. */
export function readEmail(idToken: string | null): string | undefined {
  try {
    const claims = base64urlnopad.decode(idToken!.split('.')[1]!)
    return JSON.parse(String.fromCharCode(...claims)).email
  } catch {
    return undefined
  }
}
