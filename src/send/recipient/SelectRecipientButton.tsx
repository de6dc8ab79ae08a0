import type { ReactNode } from 'react'
import Checkmark from 'src/icons/Checkmark'
import ChoiceRow, { Badge, IconCircle } from 'src/send/recipient/ChoiceRow'
import { Colors } from 'src/styles/colors'

interface Props {
  title: string
  subtitle: string
  icon: ReactNode
  iconBackgroundColor?: string
  showCheckmark?: boolean
  onPress: () => void
  testID: string
}

/** A way to a payee other than typing. */
export default function SelectRecipientButton({
  icon,
  iconBackgroundColor,
  showCheckmark = false,
  testID,
  ...row
}: Props) {
  return (
    <ChoiceRow
      {...row}
      picture={<IconCircle color={iconBackgroundColor}>{icon}</IconCircle>}
      badge={
        showCheckmark && (
          <Badge color={Colors.gray2} testID={`${testID}/checkmark`}>
            <Checkmark width={12} height={12} color={Colors.black} />
          </Badge>
        )
      }
      testID={testID}
    />
  )
}
