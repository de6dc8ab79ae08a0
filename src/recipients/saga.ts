import type { Action } from '@reduxjs/toolkit'
import {
  fetchCoinbasePaySenders,
  fetchInviteRewardsSenders,
  fetchRewardsSenders,
} from 'src/firebase/database'
import {
  coinbasePaySendersFetched,
  inviteRewardsSendersFetched,
  rewardsSendersFetched,
} from 'src/recipients/actions'
import { Logger } from 'src/utils/Logger'
import { call, put, spawn, take } from 'typed-redux-saga'

/** Keeps a list of the state as the database has it, for as long as the app runs. */
function* follow(
  what: string,
  open: typeof fetchRewardsSenders,
  fetched: (senders: string[]) => Action
) {
  const channel = yield* call(open)
  if (!channel) return
  try {
    while (true) yield* put(fetched(yield* take(channel)))
  } catch (error) {
    Logger.error('recipientsSaga', `Failed to fetch ${what} senders`, error)
  } finally {
    channel.close()
  }
}

export function* recipientsSaga() {
  yield* spawn(follow, 'rewards', fetchRewardsSenders, rewardsSendersFetched)
  yield* spawn(follow, 'invite rewards', fetchInviteRewardsSenders, inviteRewardsSendersFetched)
  yield* spawn(follow, 'coinbase pay', fetchCoinbasePaySenders, coinbasePaySendersFetched)
}
