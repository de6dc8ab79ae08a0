import type { ReactNode } from 'react'
import TopBarButton, { type TopBarButtonProps } from 'src/navigator/headers/TopBarButton'

export interface TopBarIconButtonProps extends TopBarButtonProps {
  icon: ReactNode
}

export default function TopBarIconButton({ icon, ...buttonProps }: TopBarIconButtonProps) {
  return <TopBarButton {...buttonProps}>{icon}</TopBarButton>
}
