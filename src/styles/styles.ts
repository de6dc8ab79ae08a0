import { Dimensions, StyleSheet, type ViewStyle } from 'react-native'
import { Colors } from 'src/styles/colors'

/** Steps of margins, gaps and insets, in points. */
export enum Spacing {
  Tiny4 = 4,
  Smallest8 = 8,
  Small12 = 12,
  Regular16 = 16,
  Thick24 = 24,
  Large32 = 32,
  XLarge48 = 48,
}

/** The inset between a screen's content and its left and right edges. */
export const contentPadding = 16

/** In a wide window nothing that is read gets wider than this. */
export const READABLE_WIDTH = 560
export const readable = {
  width: '100%',
  maxWidth: READABLE_WIDTH,
  alignSelf: 'center',
} satisfies ViewStyle

/** Brings a 16-point icon to a touch area of 44 points and more. */
export const iconHitslop = { top: 15, right: 18, bottom: 15, left: 18 }

/** The window as it was at start. A screen that has to follow its size uses `useWindowDimensions`. */
export const { width, height } = Dimensions.get('window')

export enum Shadow {
  Soft = 'Soft',
  SoftLight = 'SoftLight',
  BarShadow = 'BarShadow',
}

/** `elevation` is Android's, the other fields are read everywhere else. */
export const shadowStyles = StyleSheet.create({
  softShadow: {
    elevation: 12,
    shadowColor: Colors.softShadow,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 1,
    shadowRadius: 12,
  },
  softShadowLight: {
    elevation: 5,
    shadowColor: Colors.lightShadow,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 1,
    shadowRadius: 8,
  },
  barShadow: {
    elevation: 1.5,
    shadowColor: Colors.barShadow,
    shadowOffset: { width: 0, height: 0 },
    shadowOpacity: 0.5,
    shadowRadius: 1.5,
  },
})

const styleOfShadow = {
  [Shadow.Soft]: shadowStyles.softShadow,
  [Shadow.SoftLight]: shadowStyles.softShadowLight,
  [Shadow.BarShadow]: shadowStyles.barShadow,
}

export function getShadowStyle(shadow: Shadow | null | undefined): ViewStyle | undefined {
  return shadow ? styleOfShadow[shadow] : undefined
}

/** A depth that no preset gives. */
export function elevationShadowStyle(elevation: number): ViewStyle {
  return {
    elevation,
    shadowColor: Colors.black,
    shadowOffset: { width: 0, height: 0.5 * elevation },
    shadowOpacity: 0.3,
    shadowRadius: 0.8 * elevation,
  }
}
