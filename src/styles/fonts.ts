import { Platform, StyleSheet, type TextStyle } from 'react-native'
import { Inter } from 'src/platform/fonts'

// The face carries the weight: no style sets `fontWeight`.
export const typeScale = StyleSheet.create({
  displayLarge: { fontFamily: Inter.Bold, fontSize: 80, lineHeight: 80, letterSpacing: -2.4 },
  displayMedium: { fontFamily: Inter.Bold, fontSize: 56, lineHeight: 64, letterSpacing: -1.12 },
  displaySmall: { fontFamily: Inter.Bold, fontSize: 40, lineHeight: 48, letterSpacing: -0.8 },
  titleLarge: { fontFamily: Inter.Bold, fontSize: 32, lineHeight: 40, letterSpacing: -0.32 },
  titleMedium: { fontFamily: Inter.Bold, fontSize: 24, lineHeight: 32 },
  titleSmall: { fontFamily: Inter.Bold, fontSize: 20, lineHeight: 28 },
  labelSemiBoldLarge: { fontFamily: Inter.SemiBold, fontSize: 18, lineHeight: 28 },
  labelSemiBoldMedium: { fontFamily: Inter.SemiBold, fontSize: 16, lineHeight: 24 },
  labelSemiBoldSmall: { fontFamily: Inter.SemiBold, fontSize: 14, lineHeight: 20 },
  labelSemiBoldXSmall: { fontFamily: Inter.SemiBold, fontSize: 12, lineHeight: 16 },
  labelLarge: { fontFamily: Inter.Medium, fontSize: 18, lineHeight: 28 },
  labelMedium: { fontFamily: Inter.Medium, fontSize: 16, lineHeight: 24 },
  labelSmall: { fontFamily: Inter.Medium, fontSize: 14, lineHeight: 20 },
  labelXSmall: { fontFamily: Inter.Medium, fontSize: 12, lineHeight: 16, letterSpacing: 0.12 },
  labelXXSmall: { fontFamily: Inter.Medium, fontSize: 10, lineHeight: 12, letterSpacing: 0.2 },
  bodyLarge: { fontFamily: Inter.Regular, fontSize: 18, lineHeight: 28 },
  bodyMedium: { fontFamily: Inter.Regular, fontSize: 16, lineHeight: 24 },
  bodySmall: { fontFamily: Inter.Regular, fontSize: 14, lineHeight: 20 },
  bodyXSmall: { fontFamily: Inter.Regular, fontSize: 12, lineHeight: 16, letterSpacing: 0.12 },
  bodyXXSmall: { fontFamily: Inter.Regular, fontSize: 10, lineHeight: 12, letterSpacing: 0.2 },
})

/**
 * How many times their designed size the texts of messages get that come up while one does something else: on a
 * small phone doubled ones would hide most of that.
 */
export const MESSAGE_SCALE = 1.4

/** In a browser the lines of such a text are of one length: no line holds a lonely rest. */
export const evenLines = Platform.select<TextStyle>({ web: { textWrap: 'balance' } as TextStyle })

/** For a whole address without blanks, which people compare: over two lines it breaks in its middle. */
export const wholeAddress: TextStyle = {
  ...evenLines,
  ...Platform.select<TextStyle>({ web: { wordBreak: 'break-all' } as TextStyle }),
}
