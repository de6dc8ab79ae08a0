import { useIsFocused } from '@react-navigation/native'
import { type PropsWithChildren, use } from 'react'
import { CoveredContext } from 'src/components/CoveredContext'

/** Sheets lie over all screens. The ones in here hide while another screen shows, such as that of the PIN. */
export default function CoveredWhenLeft({ children }: PropsWithChildren) {
  const isFocused = useIsFocused()
  return <CoveredContext value={use(CoveredContext) || !isFocused}>{children}</CoveredContext>
}
