/*
 * Carries a reward claim from the request for its transactions to the mined result. The first saga
 * asks the service for transactions and stores them in the run; the second sends the prepared
 * ones, records the last hash and closes the visit. Both then rely on the slice's run record,
 * which followClaim reads afresh to decide whether there is a claim to wait for. Failures while
 * sending and after it end in the same place.
 */
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappShortcutsEvents } from 'src/analytics/Events'
import { translator } from 'src/i18n/translator'
import type { Visit } from 'src/navigator/visits'
import { showNotice } from 'src/platform/notice'
import { triggerShortcutRequest } from 'src/positions/api'
import { hooksApiUrlSelector, triggeredShortcutsStatusSelector } from 'src/positions/selectors'
import {
  type executeShortcut,
  executeShortcutFailure,
  executeShortcutSent,
  executeShortcutSuccess,
  isOut,
  type triggerShortcut,
  triggerShortcutFailure,
  triggerShortcutSuccess,
} from 'src/positions/slice'
import type { TriggeredShortcut } from 'src/positions/types'
import { withoutRecord } from 'src/transactions/sending/records'
import { sendPreparedTransactions } from 'src/transactions/sending/send'
import { waitUntilSettled } from 'src/transactions/sending/waitForReceipt'
import { Logger } from 'src/utils/Logger'
import { call, put, select } from 'typed-redux-saga'

const TAG = 'positions/saga'

export function* triggerShortcutSaga({ payload }: ReturnType<typeof triggerShortcut>) {
  Logger.debug(`${TAG}/triggerShortcutSaga`, 'Initiating request to trigger shortcut', payload)
  try {
    const hooksApiUrl = yield* select(hooksApiUrlSelector)
    const { transactions } = yield* call(triggerShortcutRequest, hooksApiUrl, payload.data)
    yield* put(triggerShortcutSuccess({ id: payload.id, transactions }))
  } catch {
    // Covers the request as well as reading its answer; either way the run ends in error.
    yield* put(triggerShortcutFailure(payload.id))
  }
}

export function* executeShortcutSaga(
  { payload }: ReturnType<typeof executeShortcut>,
  visit: Visit
) {
  Logger.debug(`${TAG}/executeShortcutSaga`, 'Initiating execute shortcut')
  const { id, preparedTransactions } = payload
  // Must exist already: the run names the network to send on and the app for analytics. Without it
  // the saga throws before anything is sent.
  const run = (yield* select(triggeredShortcutsStatusSelector))[id]
  if (!run) throw new Error(`Triggered shortcut with id ${id} not found`)
  try {
    const { hashes } = yield* sendPreparedTransactions(
      preparedTransactions.map(withoutRecord),
      run.networkId
    )
    // With several transactions the last one stands for the claim. From here on the run counts as
    // out.
    yield* put(executeShortcutSent({ id, hash: hashes.at(-1)! }))
  } catch (error) {
    // No return is needed: the run now has the status error, so followClaim below stops at its
    // first check.
    yield* fail(id, run, error)
  }
  // Closed before the wait, so the visit doesn't stay open until the claim is mined.
  visit.close()
  yield* call(followClaim, id)
}

/** The reward shows as being confirmed until its claim is mined, also after a restart. */
export function* followClaim(id: string) {
  const run = (yield* select(triggeredShortcutsStatusSelector))[id]
  // Passes over runs that were never sent, have ended or no longer exist.
  if (!run?.hash || !isOut(run)) return
  const outcome = yield* call(waitUntilSettled, run.networkId, run.hash)
  if (outcome.status === 'failed') {
    yield* fail(id, run, new Error(`Claim ${outcome.reason}`))
  } else {
    yield* put(executeShortcutSuccess(id))
    showNotice(translator.t('dappShortcuts.claimRewardsScreen.claimSuccess'))
    AppAnalytics.track(
      DappShortcutsEvents.dapp_shortcuts_reward_claim_success,
      propertiesOf(id, run)
    )
  }
}

function* fail(id: string, run: TriggeredShortcut, error: unknown) {
  yield* put(executeShortcutFailure(id))
  yield* put(showError(ErrorMessages.SHORTCUT_CLAIM_REWARD_FAILED))
  Logger.warn(`${TAG}/executeShortcutSaga`, 'Failed to claim reward', error)
  AppAnalytics.track(DappShortcutsEvents.dapp_shortcuts_reward_claim_error, propertiesOf(id, run))
}

const propertiesOf = (
  rewardId: string,
  { appName, appId, networkId, shortcutId }: TriggeredShortcut
) => ({ appName, appId, network: networkId, shortcutId, rewardId })
