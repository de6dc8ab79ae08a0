import { act, cleanup, screen } from '@testing-library/react'
import { Screens } from 'src/navigator/Screens'
import { getKeychainAccounts } from 'src/web3/contracts'
import { hasPhrases } from 'src/web3/storedPhrases'
import { drawScreen } from 'testing/drawScreen'

test('nobody whose phone holds a wallet is told to delete the app, and the keys with it', async () => {
  await drawScreen(Screens.AccounSetupFailureScreen)
  await screen.findByText(/^Please delete/)
  cleanup()

  await (await getKeychainAccounts()).addAccount(`0x${'1a'.repeat(32)}`, 'password')
  await drawScreen(Screens.AccounSetupFailureScreen)
  await screen.findByText('Failed to create your wallet')
  await act(async () => void (await hasPhrases())) // the screen has asked before
  expect(screen.queryByText(/^Please delete/)).toBeNull()
})
