import { Platform } from 'react-native'
import type { TextInputProps } from 'src/components/TextInput'

/**
 * For a field that takes a recovery phrase. Browsers and keyboards must neither learn the words nor suggest
 * others.
 */
export const phraseField = {
  multiline: true,
  autoCorrect: false,
  autoCapitalize: 'none',
  autoComplete: 'off',
  spellCheck: false,
  keyboardType: Platform.OS === 'android' ? 'visible-password' : undefined,
} satisfies TextInputProps
