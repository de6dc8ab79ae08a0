import { later } from '../eventLoop'
import { commands, note, setup } from '../link'
import { emitter, nativeModule, promised } from '../native'
import { emit } from '../runtime'

let isRetrieving = false
const become = (app_state: string) => emit('appStateDidChange', { app_state })

if (setup.platform === 'android') {
  nativeModule('OtpVerify', {
    ...emitter,
    ...promised({
      /** The system's picker covers the app. Of an owner who closes it the app is told nothing. */
      async requestHint() {
        note('OtpVerify.requestHint')
        become('background')
        if (!setup.ownNumber) {
          become('active')
          await new Promise(() => {})
        }
        later(() => become('active'))
        return setup.ownNumber
      },
      getOtp() {
        isRetrieving = true
        note('OtpVerify.getOtp')
        return true
      },
    }),
  })
}

/** The system hands over one SMS for each start of the retriever. */
commands.receiveSms = (text: string) => {
  if (isRetrieving) emit('com.faizalshap.otpVerify:otpReceived', text)
  isRetrieving = false
}
