import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

/** What a `LineItemRow` is given on a card that sums up pools. */
export const figureRow = {
  isFlush: true,
  textStyle: typeScale.labelSemiBoldSmall,
  titleStyle: { ...typeScale.bodySmall, color: Colors.gray3 },
}
