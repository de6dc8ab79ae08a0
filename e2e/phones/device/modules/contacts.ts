import { expoModule, promised } from '../native'

const answer = (granted: boolean) => ({ granted, canAskAgain: true })

expoModule('ExpoContactsNext', {
  Contact: class {},
  Group: class {},
  Container: class {},
  ...promised({
    getPermissionsAsync: () => answer(false),
    requestPermissionsAsync: () => answer(true),
  }),
})
