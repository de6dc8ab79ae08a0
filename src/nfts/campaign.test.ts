import { runSaga } from 'redux-saga'
import { NftCelebrationStatus } from 'src/home/types'
import { findNftReward } from 'src/nfts/saga'
import { experiments } from 'src/platform/experiments'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { NetworkId } from 'src/web3/networks'
import { answerConfig } from 'testing/answerConfig'
import { resetStore, store } from 'testing/store'

const celebratedNft = { networkId: NetworkId['celo-alfajores'], contractAddress: '0xa4' }
const dates = {
  'later today': new Date(2030, 4, 10, 23).toISOString(),
  tomorrow: new Date(2030, 4, 11).toISOString(),
  unreadable: 'soon',
}

test.each([
  ['celebrationReadyToDisplay', 'later today', 'celebrationReadyToDisplay'],
  ['celebrationDisplayed', 'tomorrow', 'rewardReadyToDisplay'],
  ['celebrationDisplayed', 'later today', 'reminderReadyToDisplay'],
  ['celebrationDisplayed', 'unreadable', 'celebrationDisplayed'],
  ['rewardDisplayed', 'tomorrow', 'rewardDisplayed'],
  ['rewardDisplayed', 'later today', 'reminderReadyToDisplay'],
  ['reminderReadyToDisplay', 'tomorrow', 'reminderReadyToDisplay'],
  ['reminderDisplayed', 'later today', 'reminderDisplayed'],
] as const)('a start in %s, with a reminder that is %s, leads to %s', (before, day, after) => {
  const reward = {
    deepLink: 'zentavo://wallet/cashIn',
    rewardReminderDate: dates[day],
    rewardExpirationDate: '2031-01-01T00:00:00Z',
  }
  jest.spyOn(Date, 'now').mockReturnValue(new Date(2030, 4, 10, 12).getTime())
  experiments.overrideGate('show_nft_reward', true)
  answerConfig(StatsigDynamicConfigs.NFT_CELEBRATION_CONFIG, { celebratedNft, ...reward })
  const status = NftCelebrationStatus[before]
  resetStore({ home: { nftCelebration: { ...celebratedNft, ...reward, status } } })

  runSaga(store, findNftReward)
  expect(store.getState().home.nftCelebration?.status).toBe(after)
})
