import { type ComponentType, createElement } from 'react'

/**
 * A component whose file, with all that it imports, runs when it is first drawn and not at the start.
 * Its code is in the start's script all the same: it shows at once, also without a connection.
 */
export const onDemand =
  <Props extends object>(load: () => ComponentType<Props>) =>
  (props: Props) =>
    createElement(load(), props)
