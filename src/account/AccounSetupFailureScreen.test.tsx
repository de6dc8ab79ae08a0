import { act, cleanup, screen } from '@testing-library/react'
import { Screens } from 'src/navigator/Screens'
import { getKeychainAccounts } from 'src/web3/contracts'
import { hasPhrases } from 'src/web3/storedPhrases'
import { drawScreen } from 'testing/drawScreen'

test('everybody is told what to do, but nobody whose phone holds a wallet to delete the app and its keys', async () => {
  await drawScreen(Screens.AccounSetupFailureScreen)
  await screen.findByText(/^Please delete/)
  cleanup()

  await (await getKeychainAccounts()).addAccount(`0x${'1a'.repeat(32)}`, 'password')
  await drawScreen(Screens.AccounSetupFailureScreen)
  await screen.findByText(/^Please close .* try again\. .* reach out to support\.$/)
  await act(async () => void (await hasPhrases())) // the screen has asked before
  expect(screen.queryByText(/^Please delete/)).toBeNull()
})
