export interface Props {
  [name: string]: unknown
  text?: string
  title?: string
  testID?: string
  accessibilityLabel?: string
  accessibilityState?: { disabled?: boolean }
  mostRecentEventCount?: number
  transform?: { translateY?: number }[]
}

/** A native view, as React's renderer has made it. */
export interface View {
  tag: number
  /** The native class, such as "RCTView". */
  kind: string
  /** React's own record of it, which its events go to. */
  handle: unknown
  props: Props
  children: View[]
}
