import { commands, note, setup } from '../link'
import { emitter, fail, nativeModule, promised } from '../native'
import { emit } from '../runtime'

let isRetrieving = false

if (setup.platform === 'android') {
  nativeModule('OtpVerify', {
    ...emitter,
    ...promised({
      requestHint: () => setup.ownNumber ?? fail('No phone number found'),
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
