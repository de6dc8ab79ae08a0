import { commands } from '../link'
import { expoModule, promised } from '../native'

let isAllowed = true
/** What the phone's list of open apps would show of this one, if it were left now. */
commands.picture = () => (isAllowed ? commands.read!() : [])

expoModule(
  'AppPicture',
  promised({
    allow(isWanted: boolean) {
      isAllowed = isWanted
    },
  })
)
