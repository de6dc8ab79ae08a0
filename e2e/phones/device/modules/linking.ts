import { commands, isAndroid, setup } from '../link'
import { emitter, nativeModule, noted, promised } from '../native'

/** What the intent holds that has started the activity. It is told as often as the app asks. */
let startLink = setup.url ?? (isAndroid ? setup.messageLink : undefined)

nativeModule(isAndroid ? 'IntentAndroid' : 'LinkingManager', {
  ...emitter,
  ...noted('Linking', 'openURL', 'openSettings'),
  ...promised({ getInitialURL: () => startLink ?? null, canOpenURL: () => true }),
})

commands.replaceActivity = (url?: string) => {
  // Android itself would keep the old one. MainActivity takes it away (config/startIntent.js).
  startLink = url
  return commands.restartSurface!()
}
