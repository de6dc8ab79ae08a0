import { BottomSheetModalProvider } from '@gorhom/bottom-sheet'
import type { Store } from '@reduxjs/toolkit'
import { render } from '@testing-library/react'
import BigNumber from 'bignumber.js'
import type { PropsWithChildren, ReactElement } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider } from 'react-redux'
import { initI18n, translator } from 'src/i18n/translator'
import type { StateOverrides } from 'testing/state'
import { store as plainStore, resetStore } from 'testing/store'

export type DrawOptions =
  /** Starts `testing/store` anew with these fields. Without them it stays as the test has made it. */
  | { state?: StateOverrides; store?: undefined }
  /** Takes the store of a started app, whose workflows then answer what is drawn. */
  | { store: Store; state?: undefined }

// As on a device that is set to English.
BigNumber.config({
  EXPONENTIAL_AT: 1e9,
  FORMAT: { decimalSeparator: '.', groupSeparator: ',', groupSize: 3 },
})

const phone = {
  frame: { x: 0, y: 0, width: 390, height: 844 },
  insets: { top: 0, left: 0, right: 0, bottom: 0 },
}

/** Draws a component with the real store, the English texts, and room for its sheets. */
export async function draw(element: ReactElement, { state, store = plainStore }: DrawOptions = {}) {
  if (state) resetStore(state)
  if (!translator.isInitialized) await initI18n('en-US', false, '0')
  const wrapper = ({ children }: PropsWithChildren) => (
    <SafeAreaProvider initialMetrics={phone}>
      <Provider store={store}>
        <BottomSheetModalProvider>{children}</BottomSheetModalProvider>
      </Provider>
    </SafeAreaProvider>
  )
  return render(element, { wrapper })
}
