import { commands, isAndroid } from '../link'
import { constants, nativeModule } from '../native'

/** The buttons of the system's dialog while it shows, by their texts. */
let buttons: Record<string, () => void> = {}

const android = {
  buttonClicked: 'buttonClicked',
  dismissed: 'dismissed',
  buttonPositive: -1,
  buttonNegative: -2,
  buttonNeutral: -3,
}

if (isAndroid) {
  nativeModule('DialogManagerAndroid', {
    ...constants(android),
    showAlert(texts: Record<string, string>, _: unknown, tell: (...action: unknown[]) => void) {
      for (const kind of ['buttonPositive', 'buttonNegative', 'buttonNeutral'] as const) {
        if (texts[kind]) buttons[texts[kind]] = () => tell(android.buttonClicked, android[kind])
      }
    },
  })
} else {
  nativeModule('AlertManager', {
    alertWithArgs(alert: { buttons: Record<string, string>[] }, tell: (key: string) => void) {
      for (const [key, text] of alert.buttons.flatMap(Object.entries))
        buttons[text] = () => tell(key)
    },
  })
}

/** False while no dialog has that button. */
commands.answerAlert = (text: string) => {
  const press = buttons[text]
  if (!press) return false
  buttons = {}
  press()
  return true
}
