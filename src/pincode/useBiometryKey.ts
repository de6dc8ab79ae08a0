import { useState } from 'react'
import { supportedBiometryTypeSelector } from 'src/app/selectors'
import { NoPinBehindBiometry } from 'src/pincode/biometry'
import { useSelector } from 'src/store/hooks'

/**
 * What the PIN pad's key for biometry does. There is none where only the typed PIN counts, and none once the phone
 * no longer has the PIN.
 */
export function useBiometryKey(
  readPin: (() => Promise<string>) | undefined,
  onPin: (pin: string) => Promise<void>
) {
  const isSupported = !!useSelector(supportedBiometryTypeSelector)
  const [isPinGone, setIsPinGone] = useState(false)
  if (!readPin || !isSupported || isPinGone) return undefined
  return () =>
    readPin().then(onPin, (error) => {
      if (error instanceof NoPinBehindBiometry) setIsPinGone(true)
    })
}
