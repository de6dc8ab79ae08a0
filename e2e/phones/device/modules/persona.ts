import { commands, note } from '../link'
import { constants, emitter, nativeModule } from '../native'
import { emit } from '../runtime'

nativeModule('PersonaInquiry2', {
  ...emitter,
  ...constants({ INQUIRY_SDK_VERSION: '0.0.0' }),
  startInquiry: (options: object) => note('Persona.startInquiry', options),
})

/** Ends the inquiry on the screen: with a status, or without one as the user who cancels. */
commands.endInquiry = (status?: string) =>
  emit(status ? 'onComplete' : 'onCanceled', { inquiryId: 'inq_1', status, fields: {} })
