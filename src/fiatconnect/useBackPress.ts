import { useNavigation } from '@react-navigation/native'
import { useBackHandler } from 'src/utils/useBackHandler'

/** Takes Android's and the browser's back button, but not from a screen that lies over this one. */
export function useBackPress(onBack: () => void) {
  const navigation = useNavigation()
  useBackHandler(() => {
    if (!navigation.isFocused()) return false
    onBack()
    return true
  }, [navigation, onBack])
}
