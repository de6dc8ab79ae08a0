import ChoiceCard, { type Choice } from 'src/components/ChoiceCard'
import type { EarnActionName } from 'src/earn/types'

/** One choice of a pool's sheet. */
export interface EarnAction extends Choice {
  name: EarnActionName
}

export default function ActionCard({ action }: { action: EarnAction }) {
  return <ChoiceCard {...action} testID={`Earn/ActionCard/${action.name}`} />
}
