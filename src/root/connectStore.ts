import type { Store } from '@reduxjs/toolkit'
import { showMessage } from 'src/alert/actions'
import { hapticFeedbackEnabledSelector } from 'src/app/selectors'
import { giveHapticsWhen } from 'src/platform/haptics'
import { noticeStandIn } from 'src/platform/noticeStandIn'
import { setCurrentStore } from 'src/store/currentStore'
import type { StoreState } from 'src/store/StoreState'

/** Hands the store down to all that need it and may not import it. */
export function connectStore({ getState, dispatch }: Store<StoreState>, flush = async () => {}) {
  setCurrentStore({ getState, dispatch, flush })
  giveHapticsWhen(() => hapticFeedbackEnabledSelector(getState()))
  noticeStandIn.show = (text) => dispatch(showMessage(text))
}
