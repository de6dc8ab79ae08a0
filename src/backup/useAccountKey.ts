import { useEffect, useState } from 'react'
import { phraseFound, phraseLost } from 'src/account/actions'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { getPassword } from 'src/pincode/authentication'
import { isPinInputCancelled } from 'src/pincode/requestPincodeInput'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Logger } from 'src/utils/Logger'
import { getKeychainAccounts } from 'src/web3/contracts'
import { onGetMnemonicFail } from 'src/web3/mnemonic'
import { currentAccountSelector } from 'src/web3/selectors'

/** Why there is no phrase to show: it couldn't be read now, or this device doesn't have it any more. */
export type PhraseFailure = 'unread' | 'lost'

/**
 * The wallet's recovery phrase, for as long as the screen shows. It is null while it is read, which may
 * ask for the PIN, and when it can't be had. One that can't be read is reported, and may be tried again.
 *
 * @param screen names the screen in the report.
 */
export function useAccountKey(screen: string) {
  const account = useSelector(currentAccountSelector)
  const dispatch = useDispatch()
  const [phrase, setPhrase] = useState<string | null>(null)
  const [failure, setFailure] = useState<PhraseFailure>()
  const [attempt, setAttempt] = useState(1)

  // biome-ignore lint/correctness/useExhaustiveDependencies: every attempt reads again
  useEffect(() => {
    let isCurrent = true
    setFailure(undefined)
    const read = async () => {
      try {
        if (!account) throw new Error('Account not yet initialized')
        const accounts = await getKeychainAccounts()
        const found = await accounts.readPhrase(account, await getPassword(account))
        if (!isCurrent) return
        setPhrase(found)
        if (!found) setFailure('lost')
        dispatch(found ? phraseFound() : phraseLost())
      } catch (error) {
        if (!isCurrent) return
        Logger.error('backup/useAccountKey', 'Failed to retrieve mnemonic', error)
        setPhrase(null)
        setFailure('unread')
        if (isPinInputCancelled(error)) dispatch(showError(ErrorMessages.PIN_INPUT_CANCELED))
        else onGetMnemonicFail((message) => dispatch(showError(message)), screen)
      }
    }
    void read()
    return () => {
      isCurrent = false
    }
  }, [account, attempt, screen])

  return { phrase, failure, tryAgain: () => setAttempt((last) => last + 1) }
}
