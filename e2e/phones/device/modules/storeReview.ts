import { expoModule, promised } from '../native'

expoModule('ExpoStoreReview', promised({ isAvailableAsync: () => false }))
