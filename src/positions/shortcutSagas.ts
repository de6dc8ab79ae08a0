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
  executeShortcutSuccess,
  type triggerShortcut,
  triggerShortcutFailure,
  triggerShortcutSuccess,
} from 'src/positions/slice'
import { sendPreparedTransactions } from 'src/transactions/send'
import { TransactionTimeoutError } from 'src/transactions/TransactionTimeoutError'
import { waitForReceipt } from 'src/transactions/waitForReceipt'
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
    yield* put(triggerShortcutFailure(payload.id))
  }
}

export function* executeShortcutSaga(
  { payload }: ReturnType<typeof executeShortcut>,
  visit: Visit
) {
  const tag = `${TAG}/executeShortcutSaga`
  Logger.debug(tag, 'Initiating execute shortcut')
  const { id, preparedTransactions } = payload
  const run = (yield* select(triggeredShortcutsStatusSelector))[id]
  if (!run) throw new Error(`Triggered shortcut with id ${id} not found`)
  const { appName, appId, networkId, shortcutId } = run
  const properties = { appName, appId, network: networkId, shortcutId, rewardId: id }

  function* succeed() {
    yield* put(executeShortcutSuccess(id))
    showNotice(translator.t('dappShortcuts.claimRewardsScreen.claimSuccess'))
    AppAnalytics.track(DappShortcutsEvents.dapp_shortcuts_reward_claim_success, properties)
  }
  function* fail(error: unknown) {
    yield* put(executeShortcutFailure(id))
    yield* put(showError(ErrorMessages.SHORTCUT_CLAIM_REWARD_FAILED))
    Logger.warn(tag, 'Failed to claim reward', error)
    AppAnalytics.track(DappShortcutsEvents.dapp_shortcuts_reward_claim_error, properties)
  }

  let unclearHash: string | undefined
  try {
    const noRecords = preparedTransactions.map(() => () => null)
    yield* sendPreparedTransactions(preparedTransactions, networkId, noRecords)
    yield* succeed()
  } catch (error) {
    if (error instanceof TransactionTimeoutError) unclearHash = error.hashes.at(-1)
    else yield* fail(error)
  }
  visit.close()

  // No node has answered for it, so it shows as confirming until its outcome is known.
  if (unclearHash) {
    const outcome = yield* call(waitForReceipt, networkId, unclearHash)
    if (outcome.status === 'success') yield* succeed()
    if (outcome.status === 'failed') yield* fail(new Error(`Claim ${outcome.reason}`))
  }
}
