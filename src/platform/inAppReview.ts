import * as StoreReview from 'expo-store-review'

/** The app store's own request for a rating, shown over the app. Browsers have none. */
export const inAppReview = {
  isAvailable: () => StoreReview.isAvailableAsync(),
  request: () => StoreReview.requestReview(),
}
