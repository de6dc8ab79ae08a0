export interface Size {
  width: number
  height: number
}

export interface Frame extends Size {
  x: number
  y: number
}

export interface Insets {
  top: number
  right: number
  bottom: number
  left: number
}

export interface Props {
  // biome-ignore lint/suspicious/noExplicitAny: whatever the app's views and their libraries have
  [name: string]: any
  text?: string
  title?: string
  testID?: string
  accessibilityLabel?: string
  accessibilityState?: { disabled?: boolean }
  mostRecentEventCount?: number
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
