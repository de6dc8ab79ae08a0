import { useEffect, useState } from 'react'
import { showError } from 'src/alert/actions'
import { useDispatch, useSelector } from 'src/store/hooks'
import { onGetMnemonicFail } from 'src/web3/mnemonic'
import { currentAccountSelector } from 'src/web3/selectors'
import { getStoredMnemonic } from 'src/web3/storedPhrases'

/**
 * The wallet's recovery phrase, for as long as the screen shows. It is null while it is read, which may
 * ask for the PIN, and when it can't be read: the user is told then, and may try again.
 *
 * @param screen names the screen in the report of a failure.
 */
export function useAccountKey(screen: string) {
  const account = useSelector(currentAccountSelector)
  const dispatch = useDispatch()
  const [phrase, setPhrase] = useState<string | null>(null)
  const [isFailed, setIsFailed] = useState(false)
  const [attempt, setAttempt] = useState(1)

  // biome-ignore lint/correctness/useExhaustiveDependencies: every attempt reads again
  useEffect(() => {
    let isCurrent = true
    setIsFailed(false)
    getStoredMnemonic(account).then((stored) => {
      if (!isCurrent) return
      setPhrase(stored)
      if (!stored) {
        setIsFailed(true)
        onGetMnemonicFail((error) => dispatch(showError(error)), screen)
      }
    })
    return () => {
      isCurrent = false
    }
  }, [account, attempt, screen])

  return { phrase, isFailed, tryAgain: () => setAttempt((last) => last + 1) }
}
