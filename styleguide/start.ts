import '../scripts/bundle/loadPart'
import 'src/platform/runtime'
import { AppRegistry } from 'react-native'
import Styleguide from './Styleguide'

AppRegistry.registerComponent('Styleguide', () => Styleguide)
AppRegistry.runApplication('Styleguide', { rootTag: document.getElementById('root') })
