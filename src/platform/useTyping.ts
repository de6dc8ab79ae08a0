/** On phones a field that the app writes anew keeps caret and composed text by itself. */
export const useTyping = (
  value: string,
  onChangeText: ((text: string) => void) | undefined,
  _isRewritten: boolean
) => ({ value, onChangeText })
