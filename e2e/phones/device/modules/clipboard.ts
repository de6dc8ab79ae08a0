import { expoModule, promised } from '../native'
import { kept } from '../storage'

const clipboard = kept<string>('clipboard')

expoModule(
  'ExpoClipboard',
  promised({
    getStringAsync: () => clipboard.text ?? '',
    hasStringAsync: () => !!clipboard.text,
    setStringAsync(text: string) {
      clipboard.text = text
      return true
    },
  })
)
