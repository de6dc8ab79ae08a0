import { setup } from '../link'
import { expoModule } from '../native'

const { locale: languageTag = 'en-US' } = setup
const [languageCode, regionCode] = languageTag.split('-')
const separators = { decimalSeparator: '.', digitGroupingSeparator: ',' }

expoModule('ExpoLocalization', {
  getLocales: () => [{ languageTag, languageCode, regionCode, ...separators }],
})
