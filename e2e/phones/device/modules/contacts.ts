import { isAndroid, setup } from '../link'
import { expoModule, promised } from '../native'
import { permission } from '../permissions'

/** Allowed from the start on a phone whose address book the test gives; another's owner refuses. */
export const contactsPermission = permission(!!setup.contacts)
if (setup.contacts) contactsPermission.ask()

const state = () => ({
  granted: contactsPermission.isGranted(),
  // On Android the module knows only of questions that it has asked itself, and the app asks in another way.
  canAskAgain: isAndroid || contactsPermission.canAskAgain(),
})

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
    getPermissionsAsync: state,
    requestPermissionsAsync() {
      contactsPermission.ask()
      return state()
    },
  }),
})
