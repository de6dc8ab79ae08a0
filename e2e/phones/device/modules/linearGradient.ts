import { expoView } from '../native'

expoView('ExpoLinearGradient', ['colors', 'locations', 'startPoint', 'endPoint'])
