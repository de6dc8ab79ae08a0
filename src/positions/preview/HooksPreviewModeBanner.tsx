import { useState } from 'react'
import { onDemand } from 'src/components/onDemand'
import { hooksPreviewApiUrlSelector } from 'src/positions/selectors'
import { useSelector } from 'src/store/hooks'

// Only developers ever see it; everybody else starts without its animations.
const PreviewStrip = onDemand(
  (): typeof import('src/positions/preview/PreviewStrip').default =>
    require('src/positions/preview/PreviewStrip').default
)

/** Tells that positions and their transactions come from a developer's service. */
export default function HooksPreviewModeBanner() {
  const isOn = useSelector((state) => !!hooksPreviewApiUrlSelector(state))
  // Lags behind while the strip slides away.
  const [isDrawn, setIsDrawn] = useState(isOn)
  if (isOn && !isDrawn) setIsDrawn(true)
  return isDrawn ? <PreviewStrip isShown={isOn} onGone={() => setIsDrawn(false)} /> : null
}
