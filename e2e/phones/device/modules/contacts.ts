import { isAndroid, setup } from '../link'
import { expoModule, promised } from '../native'
import { permission } from '../permissions'

/** Allowed from the start on a phone whose address book the test gives; another's owner refuses. */
export const contactsPermission = permission(!!setup.contacts)
if (setup.contacts) contactsPermission.ask()

const state = () => ({
  granted: contactsPermission.isGranted(),
  // On Android it knows only of the questions that came through itself, and the app's don't.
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
