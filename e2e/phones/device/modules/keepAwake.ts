import { expoModule, noted } from '../native'

expoModule('ExpoKeepAwake', noted('KeepAwake', 'activate', 'deactivate'))
