import { requireNativeModule } from 'expo'
import { useEffect } from 'react'

const picture = requireNativeModule<{ allow: (isAllowed: boolean) => Promise<void> }>('AppPicture')

let secrets = 0

/** While a secret is on screen, the phone's list of open apps gets no picture of it. */
export function useNoPicture(isSecretShown: boolean) {
  useEffect(() => {
    if (!isSecretShown) return
    secrets++
    void picture.allow(false)
    return () => {
      secrets--
      if (secrets === 0) void picture.allow(true)
    }
  }, [isSecretShown])
}
