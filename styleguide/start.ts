import 'src/platform/runtime'
import { AppRegistry } from 'react-native'
import { capTextScaling } from 'src/platform/textScaling'
import Styleguide from './Styleguide'

capTextScaling()
AppRegistry.registerComponent('Styleguide', () => Styleguide)
AppRegistry.runApplication('Styleguide', { rootTag: document.getElementById('root') })
