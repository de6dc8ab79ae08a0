import { addListener, getOtp, requestHint } from 'react-native-otp-verify'

export const simCard: typeof import('./simCard').simCard = {
  requestNumberHint: requestHint,
  startSmsRetriever: getOtp,
  addSmsListener(listener) {
    const subscription = addListener((message) =>
      listener(message === 'Timeout Error.' ? { timeout: true } : { message })
    )
    return () => subscription.remove()
  },
}
