import { ActionSheetIOS } from 'react-native'

export const showActionSheet: typeof import('./actionSheet').showActionSheet = (
  choices,
  onChoice
) =>
  ActionSheetIOS.showActionSheetWithOptions(
    { options: choices, cancelButtonIndex: choices.length - 1 },
    onChoice
  )
