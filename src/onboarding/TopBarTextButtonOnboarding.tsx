import type { ComponentProps } from 'react'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { Colors } from 'src/styles/colors'

/** A text button for the quiet headers of the onboarding. */
export default function TopBarTextButtonOnboarding({
  titleStyle,
  ...props
}: ComponentProps<typeof TopBarTextButton>) {
  return <TopBarTextButton {...props} titleStyle={[{ color: Colors.gray3 }, titleStyle]} />
}
