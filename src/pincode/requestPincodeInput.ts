import { ErrorMessages } from 'src/alert/ErrorMessages'
import { translator } from 'src/i18n/translator'
import { closeScreen, navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { NoPinBehindBiometry } from 'src/pincode/biometry'
import { clearPasswordCaches, DEFAULT_CACHE_ACCOUNT, setCachedPin } from 'src/pincode/PasswordCache'
import { getPasswordHashForPin } from 'src/pincode/password'
import { isPinValid } from 'src/pincode/pinRules'
import type { PinJudge } from 'src/pincode/types'
import { currentState } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { currentAccountSelector } from 'src/web3/selectors'

const TAG = 'pincode/authentication'

/** What a PIN request is rejected with when the user leaves the PIN screen: a text, not an error. */
export const CANCELLED_PIN_INPUT = 'CANCELLED_PIN_INPUT'

/**
 * Whether it failed because the user left the PIN screen. Workflows that unlock the wallet throw an error for it,
 * with a text for the user.
 */
export const isPinInputCancelled = (error: unknown) =>
  error === CANCELLED_PIN_INPUT ||
  (error instanceof Error && error.message === ErrorMessages.PIN_INPUT_CANCELED)

/** A browser may have to fetch the screen first; a navigator that isn't ready never opens it. */
const PIN_SCREEN_OPENS_WITHIN_MS = 30_000

/** The hash of the PIN that was chosen or typed last. Unlike the cached PIN it stays until the app ends. */
let lastPinHash: string | undefined

/** Keeps a PIN that the user has just chosen or typed for whatever needs it next. */
export async function rememberPin(pin: string): Promise<void> {
  clearPasswordCaches() // a password made of an earlier PIN must not be used any more
  setCachedPin(DEFAULT_CACHE_ACCOUNT, pin)
  try {
    lastPinHash = await getPasswordHashForPin(pin)
  } catch (error) {
    lastPinHash = undefined
    Logger.error(TAG, 'Could not keep the hash of the PIN', error, true)
  }
}

export function forgetPin() {
  clearPasswordCaches()
  lastPinHash = undefined
}

/**
 * Judges a PIN that no stored hash can prove, because there is no account yet. The wallet will be
 * encrypted under it, so it must be the one that was chosen, or else be typed twice.
 */
function judgeUnprovenPin(): PinJudge {
  let first: string | undefined
  return async (pin) => {
    if (lastPinHash) {
      const isChosenPin = (await getPasswordHashForPin(pin)) === lastPinHash
      return isChosenPin ? null : { errorText: translator.t('incorrectPin') }
    }
    if (first === undefined) {
      if (!isPinValid(pin)) {
        return { errorText: translator.t('pincodeSet.invalidPin') }
      }
      first = pin
      return { title: translator.t('pincodeSet.verify') }
    }
    if (pin === first) {
      return null
    }
    first = undefined
    return { errorText: translator.t('pincodeSet.pinsDontMatch') }
  }
}

/**
 * Opens the PIN screen. Rejects with `CANCELLED_PIN_INPUT` when the user leaves it.
 *
 * @param readPin reads the PIN by biometry, which comes first then, and which the screen offers again. Without it only
 * the typed PIN counts.
 */
export async function requestPincodeInput(
  withVerification = true,
  closesAfter = true,
  account?: string,
  judgePin: PinJudge = judgeUnprovenPin(),
  readPin?: () => Promise<string>
): Promise<string> {
  let canScan = !!readPin
  try {
    if (readPin) return await readPin()
  } catch (error) {
    canScan = !(error instanceof NoPinBehindBiometry)
  }
  const canVerify = withVerification && (currentAccountSelector(currentState()) ?? account)
  const pin = await new Promise<string>((resolve, reject) => {
    const limit = setTimeout(
      () => reject(new Error('The PIN screen could not be opened')),
      PIN_SCREEN_OPENS_WITHIN_MS
    )
    navigate(Screens.PincodeEnter, {
      onShow: () => clearTimeout(limit),
      onSuccess: resolve,
      onCancel: () => reject(CANCELLED_PIN_INPUT),
      withVerification,
      account,
      judgePin: canVerify ? undefined : judgePin,
      readPin: canScan ? readPin : undefined,
    })
  })
  if (closesAfter) closeScreen(Screens.PincodeEnter)
  if (!pin) {
    throw new Error('Pincode confirmation returned empty pin')
  }
  await rememberPin(pin)
  return pin
}
