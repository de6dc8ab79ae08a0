// Which screen shows, and a way to open any other with made-up parameters.
import { caughtUp } from './eventLoop'
import { commands } from './link'
import { screen } from './screen'

interface State {
  index: number
  routes: { name: string; state?: State }[]
}

interface Navigation {
  navigate(name: string, params?: object): void
  dispatch(action: { type: string }): void
  getParent(): Navigation | undefined
  getState(): State
}

/** React's own record of a component. */
interface Fiber {
  return: Fiber | null
  memoizedProps: { navigation?: Navigation } | null
}

/** The `navigation` that the screen in sight was given. The view that was drawn last lies in that screen. */
function navigation() {
  for (const { view } of [...screen.mounted.values()].reverse()) {
    for (let fiber = view.handle as Fiber | null; fiber; fiber = fiber.return) {
      const found = fiber.memoizedProps?.navigation
      if (found?.navigate) return found
    }
  }
}

function routeIn({ routes, index }: State): string {
  const { name, state } = routes[index]!
  return state ? routeIn(state) : name
}

/** The `navigation` of the outermost navigator, which stays whatever closes. */
function root() {
  let outer = navigation()
  for (let next = outer; next; next = next.getParent()) outer = next
  return outer
}

/** The name of the screen that lies on top; none while the app starts. */
commands.route = () => {
  const state = root()?.getState()
  return state && routeIn(state)
}

commands.open = (name: string, params?: object) => {
  root()!.navigate(name, params)
  return caughtUp()
}

commands.close = () => {
  root()!.dispatch({ type: 'GO_BACK' })
  return caughtUp()
}
