import { AppRegistry } from 'react-native'

/** In the browser the page is the host: it asks at once. */
export const registerApp: typeof import('./host').registerApp = (name, loadRoot) => {
  AppRegistry.registerComponent(name, loadRoot)
  AppRegistry.runApplication(name, { rootTag: document.getElementById('root') })
}

/** Screen readers choose their voice, and browsers their hyphenation, by the page's language. */
export const tellLanguage: typeof import('./host').tellLanguage = (language) => {
  document.documentElement.lang = language
}
