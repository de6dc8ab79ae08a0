import EarnActivePools from 'src/earn/discover/EarnActivePools'
import EarnEntrypoint from 'src/earn/discover/EarnEntrypoint'
import { holdsShare } from 'src/earn/utils'
import { earnPositionsSelector } from 'src/positions/selectors'
import { useSelector } from 'src/store/hooks'

/** The user's pools, or the invitation to join one. */
export default function EarnCard() {
  const isEarning = useSelector((state) => earnPositionsSelector(state).some(holdsShare))
  return isEarning ? <EarnActivePools /> : <EarnEntrypoint />
}
