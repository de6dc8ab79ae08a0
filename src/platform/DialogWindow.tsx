/** What a dialog is drawn in, above everything else. */
export { Modal as default } from 'react-native'
