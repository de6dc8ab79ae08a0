import {
  CommonActions,
  createNavigationContainerRef,
  type NavigationAction,
  type NavigationState,
  StackActions,
} from '@react-navigation/native'
import { Platform } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { NavigationEvents } from 'src/analytics/Events'
import { noteFailure } from 'src/app/failedStarts'
import { Screens } from 'src/navigator/Screens'
import { loadScreen } from 'src/navigator/screenLoader'
import type { StackParamList } from 'src/navigator/types'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { pause, waitAtMost } from 'src/utils/waiting'

const TAG = 'NavigationService'

const READINESS_CHECK_INTERVAL_MS = 200
const MAX_READINESS_WAITS = 10
const ANSWER_TAP_WITHIN_MS = 100

/** The navigation container; empty until it is drawn. */
export const navigationRef = createNavigationContainerRef<StackParamList>()

/** Whether the container takes requests; the container's owner keeps it. */
export const navigatorIsReadyRef = { current: false }

/** A screen's parameters as call arguments: required only when the screen requires them. */
export type Params<Name extends Screens> = undefined extends StackParamList[Name]
  ? [params?: StackParamList[Name]]
  : [params: StackParamList[Name]]

const isReady = () => !!navigationRef.current && navigatorIsReadyRef.current

async function ensureNavigator() {
  for (let waits = 0; !isReady(); waits++) {
    if (waits === MAX_READINESS_WAITS) {
      AppAnalytics.track(NavigationEvents.navigator_not_ready)
      throw new Error('navigator is not initialized')
    }
    await pause(READINESS_CHECK_INTERVAL_MS)
  }
}

/**
 * Resolves when there are screens to go to, however slow the start is, and every earlier request has been carried
 * out. A request gives up after two seconds, so what must not get lost at the start waits for this first.
 */
export async function whenNavigatorIsReady(): Promise<void> {
  while (!isReady()) await pause(READINESS_CHECK_INTERVAL_MS)
  await earlierRequests
}

/** Resolves when every earlier request has been given to the container. */
let earlierRequests: Promise<void> = Promise.resolve()

/**
 * Gives a request to the container once that is ready: after the caller's current step, and in the
 * order of the calls. Resolves when that is done, or has failed.
 */
export function request(operation: string, target: Screens | 'navigate back', give: () => void) {
  const tag = `${TAG}@${operation}`
  const ready = Promise.all([ensureNavigator(), loadSoon(target)])
  const earlier = earlierRequests
  earlierRequests = (async () => {
    try {
      await ready
      await earlier
      Logger.debug(tag, `Dispatch ${target}`)
      give()
    } catch (error) {
      Logger.error(tag, 'Navigation failure', ensureError(error))
    }
  })()
  return earlierRequests
}

/**
 * Loads the screen's code, so that the screen opens with its own header. When that takes longer than a
 * tap may go unanswered, the screen opens without it and shows that it is loading.
 */
const loadSoon = (name: string) =>
  waitAtMost(
    ANSWER_TAP_WITHIN_MS,
    loadScreen(name).catch(() => {}) // the screen tries again and tells of it
  )

/** For the container. A link may name a screen that this version doesn't have; nothing changes then. */
export function logUntakenRequest({ type, payload }: NavigationAction) {
  if (!payload || !('name' in payload)) return // such as going back from the first screen
  const error = new Error(`No navigator takes ${type} to ${payload.name}`)
  Logger.error(TAG, 'Navigation failure', error)
}

/**
 * Opens a screen, or returns to it when it is on the stack already. One that gets parameters opens anew:
 * nothing that was typed or chosen for the earlier ones is left. Only a sheet stays and changes.
 */
export function navigate<Name extends Screens>(name: Name, ...[params]: Params<Name>) {
  request('navigate', name, () => {
    const earlier = params && openScreens().findLast((screen) => screen.name === name)
    if (earlier && !earlier.isSheet) {
      const place = { source: earlier.key, target: earlier.stack }
      navigationRef.dispatch({ ...StackActions.replace(name, params), ...place })
    }
    navigationRef.dispatch(CommonActions.navigate(name, params, { pop: true, merge: !params }))
  })
}

export function navigateBack() {
  request('navigateBack', 'navigate back', () => navigationRef.dispatch(CommonActions.goBack()))
}

interface OpenScreen {
  /** Each opening has its own, also of the same screen. */
  key: string
  name: string
  /** The key of its navigator. */
  stack: string
  isSheet: boolean
}

/** What is open: the main stack from the bottom up, then modal screens, then sheets. The tabs count as one. */
export function openScreens(
  navigator = navigationRef.current?.getRootState(),
  isSheet = true
): OpenScreen[] {
  const { key: stack = '', routes = [] } = navigator ?? {}
  return routes.flatMap(({ key, name, state }) =>
    state?.type === 'stack'
      ? openScreens(state as NavigationState, false)
      : [{ key, name, stack, isSheet }]
  )
}

export const home = {
  name: Screens.TabNavigator,
  params: { initialScreen: Screens.TabHome },
} as const

/** Unlike other requests this leaves alone what lies over the stack. */
export function resetStack(stack: NavigationState, routes: { name: string; params?: object }[]) {
  // The stack gets its whole state: with less it would have a new key, and no visit would find it.
  const state = { ...stack, index: routes.length - 1, routes }
  navigationRef.dispatch({ ...CommonActions.reset(state as NavigationState), target: stack.key })
}

/** Closes this screen or sheet if it is open when the earlier requests are through, and never another. */
export function closeScreen(name: Screens) {
  request('closeScreen', 'navigate back', () => {
    const open = openScreens().findLast((screen) => screen.name === name)
    if (open) pop(open)
  })
}

/** Wherever it lies; what lies over it stays. */
export const pop = ({ key: source, stack: target }: OpenScreen) =>
  navigationRef.dispatch({ ...StackActions.pop(), source, target })

/** Puts a screen in the place of the current one. */
export function replace<Name extends Screens>(name: Name, ...[params]: Params<Name>) {
  request('replace', name, () => navigationRef.dispatch(StackActions.replace(name, params)))
}

/** Opens a screen on top, even when the stack holds one of that name. */
export function pushToStack<Name extends Screens>(name: Name, ...[params]: Params<Name>) {
  request('pushToStack', name, () => navigationRef.dispatch(StackActions.push(name, params)))
}

/** Goes back until the named screen shows, or to the bottom when it isn't on the stack. */
export function popToScreen(name: Screens) {
  request('popToScreen', name, () => {
    let left: string | undefined
    while (navigationRef.canGoBack()) {
      const current = navigationRef.getCurrentRoute()
      // The second check ends the loop when a pop changes nothing.
      if (current?.name === name || current?.key === left) return
      left = current?.key
      navigationRef.dispatch(StackActions.pop())
    }
  })
}

/** Makes a screen the only one of its stack. */
export function navigateClearingStack<Name extends Screens>(name: Name, ...[params]: Params<Name>) {
  request('navigateClearingStack', name, () => reset([{ name, params }]))
}

/** Opens a screen from which going back leads to the home tab. */
export function navigateHomeAndThenToScreen<Name extends Screens>(
  name: Name,
  ...[params]: Params<Name>
) {
  request('navigateHomeAndThenToScreen', name, () => reset([home, { name, params }]))
}

/** @param fromModal anything truthy when a modal screen is closing, which iOS needs time for. */
export function navigateHome(fromModal?: unknown) {
  setTimeout(
    () => navigateClearingStack(home.name, home.params),
    fromModal && Platform.OS === 'ios' ? 500 : 0
  )
}

/** @param errorMessage a key of the string table, or any text. */
export function navigateToError(errorMessage: string, error?: Error) {
  Logger.debug(`${TAG}@navigateToError`, `Navigating to error screen: ${errorMessage}`, error)
  void noteFailure()
  void whenNavigatorIsReady().then(() => navigate(Screens.ErrorScreen, { errorMessage }))
}

/** Whether one of the bottom sheets over the app is open. Rejects when there is no navigator. */
export async function isBottomSheetVisible(name: Screens): Promise<boolean> {
  await ensureNavigator()
  await earlierRequests // one of them may be about to open it
  return navigationRef.getRootState()?.routes.some((route) => route.name === name) ?? false
}

/** Replaces all routes of the stack that registers them; the last one shows. */
function reset(routes: { name: Screens; params?: object }[]) {
  const found = findNavigator(({ routeNames }) => routeNames.includes(routes[0]!.name))
  // A sheet or a modal screen may lie over that stack. Going to the stack first closes it.
  if (found?.within) navigationRef.dispatch(goTo(found.within))
  if (found) resetStack(found.stack, routes)
}

const goTo = (name: string): NavigationAction =>
  CommonActions.navigate(name, undefined, { pop: true })

/** The outermost such navigator, and the route that this navigator is itself. */
export function findNavigator(
  isWanted: (stack: NavigationState) => boolean,
  stack = navigationRef.current?.getRootState(),
  within?: string
): { stack: NavigationState; within?: string } | undefined {
  if (!stack?.routeNames) return undefined // a navigator that is not drawn yet
  if (isWanted(stack)) return { stack, within }
  for (const { name, state } of stack.routes) {
    const found = state && findNavigator(isWanted, state as NavigationState, name)
    if (found) return found
  }
  return undefined
}
