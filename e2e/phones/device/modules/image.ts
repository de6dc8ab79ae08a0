import { expoModule, expoView } from '../native'

expoModule('ExpoImage', { Image: class {}, ViewPrototypes: {} })
expoView('ExpoImage', ['source'], ['onLoad', 'onError'])
