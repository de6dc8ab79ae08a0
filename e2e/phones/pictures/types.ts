import type { Frame, Props } from '../device/types'

/** A view that shows, as `phone.command('tree')` gives it. */
export interface Sight {
  tag: number
  kind: string
  props: Props
  /** In the window. */
  frame: Frame
  children: Sight[]
}
