import { setup } from '../link'
import { expoModule, promised } from '../native'

const answer = (granted: boolean) => ({ granted, canAskAgain: true })

const getAllDetails = () =>
  Object.entries(setup.contacts ?? {}).map(([givenName, number], index) => ({
    id: String(index),
    givenName,
    phones: [{ number }],
  }))

expoModule('ExpoContactsNext', {
  Contact: Object.assign(class {}, promised({ getAllDetails })),
  Group: class {},
  Container: class {},
  ...promised({
    getPermissionsAsync: () => answer(!!setup.contacts),
    requestPermissionsAsync: () => answer(true),
  }),
})
