type SmsEvent = { message: string } | { timeout: true }

interface SimCard {
  /** Lets the user pick one of the device's own numbers. Nothing when they pick none. */
  requestNumberHint(): Promise<string | undefined>
  /** For five minutes the system hands over an SMS that is addressed to this app. */
  startSmsRetriever(): Promise<boolean>
  /** Gives the function that removes the listener. */
  addSmsListener(listener: (event: SmsEvent) => void): () => void
}

/** Only Android tells an app the phone's number and its SMS. */
export const simCard: SimCard | undefined = undefined
