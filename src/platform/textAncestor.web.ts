// @ts-expect-error React Native Web has no types
export { default as TextAncestor } from 'react-native-web/dist/exports/Text/TextAncestorContext'
