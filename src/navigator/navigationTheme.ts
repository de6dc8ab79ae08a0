import { DefaultTheme, type Theme } from '@react-navigation/native'
import { Colors } from 'src/styles/colors'

export const navigationTheme: Theme = {
  ...DefaultTheme,
  colors: { ...DefaultTheme.colors, background: Colors.white },
}
