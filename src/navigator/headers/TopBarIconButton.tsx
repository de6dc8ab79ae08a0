import type { ReactNode } from 'react'
import Touchable from 'src/components/Touchable'
import { pressHandler, type TopBarButtonProps } from 'src/navigator/headers/topBarButton'
import { iconHitslop } from 'src/styles/styles'

export interface TopBarIconButtonProps extends TopBarButtonProps {
  icon: ReactNode
  /** What the icon means, for people who can't see it. */
  accessibilityLabel?: string
}

export default function TopBarIconButton({
  icon,
  disabled,
  testID,
  style,
  accessibilityLabel,
  ...press
}: TopBarIconButtonProps) {
  return (
    <Touchable
      borderless
      hitSlop={iconHitslop}
      disabled={disabled}
      testID={testID}
      style={style}
      accessibilityLabel={accessibilityLabel}
      onPress={pressHandler(press)}
    >
      {icon}
    </Touchable>
  )
}
