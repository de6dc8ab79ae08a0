import { useEffect, useState } from 'react'
import { jumpstartClaimStatusSelector } from 'src/jumpstart/selectors'
import { whenLoaded } from 'src/platform/whenLoaded'
import { useSelector } from 'src/store/hooks'

const loadToasts = () => whenLoaded(() => import('src/jumpstart/claim/ClaimToasts'))

/** Tells, above every screen, how the claim of a link goes. The toasts' code loads with the first claim. */
export default function JumpstartClaimStatusToasts() {
  const status = useSelector(jumpstartClaimStatusSelector)
  const [toasts, setToasts] = useState<Awaited<ReturnType<typeof loadToasts>>>()
  const isWanted = status !== 'idle'
  useEffect(() => {
    if (isWanted) void loadToasts().then(setToasts)
  }, [isWanted])
  return toasts ? <toasts.default status={status} /> : null
}
