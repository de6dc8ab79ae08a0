import { expoModule, noted } from '../native'

expoModule('ExpoSplashScreen', noted('Splash', 'preventAutoHideAsync', 'hide'))
