/** Whether a text stands within another. */
export { unstable_TextAncestorContext as TextAncestor } from 'react-native'
