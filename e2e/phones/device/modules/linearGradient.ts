import { expoView } from '../native'

expoView('ExpoLinearGradient', ['colors'])
