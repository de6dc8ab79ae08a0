// Stands in for react-native-web's function of the same name (metro.config.js): texts are sized in rem,
// so that they follow the font size that the user has set in the browser.
import styleValue from 'react-native-web/dist/exports/StyleSheet/compiler/normalizeValueWithProperty'

const BROWSER_FONT_SIZE = 16
const ofText = new Set(['fontSize', 'lineHeight', 'letterSpacing'])

export default function normalizeValueWithProperty(value, property) {
  return typeof value === 'number' && ofText.has(property)
    ? `${value / BROWSER_FONT_SIZE}rem`
    : styleValue(value, property)
}
