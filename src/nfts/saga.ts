import { celebratedNftFound, nftRewardReadyToDisplay } from 'src/home/actions'
import { nftCelebrationSelector } from 'src/home/selectors'
import { NftCelebrationStatus } from 'src/home/types'
import { keepCurrent } from 'src/networkInfo/keepAsking'
import { fetchNfts, fetchNftsCompleted, fetchNftsFailed } from 'src/nfts/slice'
import { isSameNftContract } from 'src/nfts/utils'
import { untilFirstScreen } from 'src/platform/afterFirstScreen'
import { getDynamicConfigParams, getFeatureGate } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { safely } from 'src/utils/safely'
import { ONE_HOUR_IN_MILLIS } from 'src/utils/timeConstants'
import { setAccount } from 'src/web3/actions'
import { walletAddressSelector } from 'src/web3/selectors'
import { call, put, select, spawn, take, takeLeading } from 'typed-redux-saga'

const TAG = 'NftsSaga'

async function fetchOutcome(address: string) {
  try {
    const { fetchNftsForSupportedNetworks } = await import('src/nfts/api')
    return fetchNftsCompleted({ nfts: await fetchNftsForSupportedNetworks(address) })
  } catch (thrown) {
    const error = ensureError(thrown)
    Logger.error(TAG, '@handleFetchNfts', error)
    return fetchNftsFailed({ error: error.message })
  }
}

export function* handleFetchNfts() {
  while (true) {
    const address = yield* select(walletAddressSelector)
    if (!address) {
      Logger.debug(TAG, 'Wallet address not found, skipping NFTs list fetch')
      return
    }
    const outcome = yield* call(fetchOutcome, address)
    // An answer for an earlier wallet is dropped, and the new one's is fetched: its own request was ignored.
    if (address === (yield* select(walletAddressSelector))) return yield* put(outcome)
  }
}

const campaign = () =>
  getDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.NFT_CELEBRATION_CONFIG])

export function* findCelebratedNft({ payload }: ReturnType<typeof fetchNftsCompleted>) {
  if (!getFeatureGate(StatsigFeatureGates.SHOW_NFT_CELEBRATION)) return
  const { celebratedNft, ...reward } = campaign()
  if (isSameNftContract(yield* select(nftCelebrationSelector), celebratedNft)) return
  const held = payload.nfts.find((nft) => nft.metadata && isSameNftContract(nft, celebratedNft))
  if (held) yield* put(celebratedNftFound({ ...held, ...reward }))
}

export function* findNftReward() {
  if (!getFeatureGate(StatsigFeatureGates.SHOW_NFT_REWARD)) return
  const { celebratedNft, ...valuesToSync } = campaign()
  const { rewardExpirationDate, rewardReminderDate, deepLink } = valuesToSync
  if (!rewardExpirationDate || !rewardReminderDate || !deepLink) return
  if (Number.isNaN(Date.parse(rewardExpirationDate))) {
    return Logger.error(TAG, 'Invalid expiration date in remote config')
  }
  const startOfReminderDay = new Date(rewardReminderDate).setHours(0, 0, 0, 0)
  if (Number.isNaN(startOfReminderDay)) {
    return Logger.error(TAG, 'Invalid reminder date in remote config')
  }
  const celebration = yield* select(nftCelebrationSelector)
  if (!celebration || !isSameNftContract(celebration, celebratedNft)) return

  const showReminder = startOfReminderDay <= Date.now()
  const isDue = {
    [NftCelebrationStatus.celebrationReadyToDisplay]: false,
    [NftCelebrationStatus.celebrationDisplayed]: true,
    [NftCelebrationStatus.rewardReadyToDisplay]: true,
    [NftCelebrationStatus.rewardDisplayed]: showReminder,
    [NftCelebrationStatus.reminderReadyToDisplay]: showReminder,
    [NftCelebrationStatus.reminderDisplayed]: false,
  }[celebration.status]
  if (isDue) yield* put(nftRewardReadyToDisplay({ showReminder, valuesToSync }))
}

/** Once a run, so that the reward never comes on the heels of the celebration. */
export function* watchFirstFetchCompleted() {
  yield* call(findCelebratedNft, yield* take(fetchNftsCompleted))
  yield* call(findNftReward)
}

export function* watchFetchNfts() {
  yield* takeLeading([fetchNfts, setAccount], safely(handleFetchNfts))
}

export function* nftsSaga() {
  yield* spawn(watchFetchNfts)
  yield* keepCurrent(fetchNfts, {
    succeeded: fetchNftsCompleted,
    failed: fetchNftsFailed,
    lifetime: ONE_HOUR_IN_MILLIS,
  })
  yield* spawn(safely(watchFirstFetchCompleted))
  yield* call(untilFirstScreen)
  yield* put(fetchNfts())
}
