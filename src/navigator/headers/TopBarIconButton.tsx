import type { ReactNode } from 'react'
import TopBarButton, { type TopBarButtonProps } from 'src/navigator/headers/TopBarButton'

type Props = TopBarButtonProps & { icon: ReactNode }

export default function TopBarIconButton({ icon, ...buttonProps }: Props) {
  return <TopBarButton {...buttonProps}>{icon}</TopBarButton>
}
