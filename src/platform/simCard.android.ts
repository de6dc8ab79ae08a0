import { AppState } from 'react-native'
import { addListener, getOtp, requestHint } from 'react-native-otp-verify'

/**
 * The system's picker covers the app, and the library's promise stays open when it is closed without a
 * choice (`onActivityResult` in its OtpVerifyModule.java). A choice is told before the app is active again.
 */
async function requestNumberHint() {
  let stopWaiting = () => {}
  const returned = new Promise<undefined>((resolve) => {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'active') resolve(undefined)
    })
    stopWaiting = () => subscription.remove()
  })
  try {
    return await Promise.race([requestHint(), returned])
  } finally {
    stopWaiting()
  }
}

export const simCard: typeof import('./simCard').simCard = {
  requestNumberHint,
  startSmsRetriever: getOtp,
  addSmsListener(listener) {
    const subscription = addListener((message) =>
      listener(message === 'Timeout Error.' ? { timeout: true } : { message })
    )
    return () => subscription.remove()
  },
}
