/**
 * Holds the colours, fonts and button shapes of the iOS theme as plain data, built from four named
 * colours. Corner radii and border widths are strings, not numbers, and the const assertion makes
 * the whole object read-only with literal types.
 */
const GREEN = '#1AB775'
/**
 * Serves the accent as well as disabled and touched buttons, so these change together.
 */
const LIGHT_GREEN = '#97DFC1'
/**
 * Colours the texts outside the buttons; it is a dark grey rather than pure black.
 */
const BLACK = '#2E3338'
const WHITE = '#FFFFFF'

/** What the app reads of its own manifest: how the identity check of a vendor looks on iOS. */
export const packageManifest = {
  persona: {
    iosTheme: {
      primaryColor: GREEN,
      darkPrimaryColor: GREEN,
      accentColor: LIGHT_GREEN,

      titleTextColor: BLACK,
      titleTextFont: 'Inter-Bold',
      bodyTextColor: BLACK,
      bodyTextFont: 'Inter-Regular',
      footnoteTextColor: BLACK,
      footnoteTextFont: 'Inter-Regular',
      formLabelTextColor: BLACK,
      formLabelTextFont: 'Inter-SemiBold',
      textFieldTextColor: BLACK,
      pickerTextColor: BLACK,
      pickerTextFont: 'Inter-Regular',

      buttonBackgroundColor: GREEN,
      buttonDisabledBackgroundColor: LIGHT_GREEN,
      buttonTouchedBackgroundColor: LIGHT_GREEN,
      buttonTextColor: WHITE,
      buttonDisabledTextColor: WHITE,
      buttonFont: 'Inter-SemiBold',
      buttonCornerRadius: '25',
      buttonBorderWidth: '2',
      buttonBorderColor: GREEN,
      buttonSecondaryTextColor: GREEN,
      buttonSecondaryFont: 'Inter-SemiBold',
      buttonSecondaryCornerRadius: '25',
      buttonSecondaryBorderWidth: '2',
      buttonSecondaryBorderColor: GREEN,
      cancelButtonBackgroundColor: GREEN,
      cancelButtonAlternateBackgroundColor: WHITE,
      cancelButtonAlternateTextColor: GREEN,
    },
  },
} as const
