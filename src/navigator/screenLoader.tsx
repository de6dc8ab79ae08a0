import type { RouteProp } from '@react-navigation/native'
import type {
  NativeStackNavigationOptions,
  NativeStackNavigationProp,
} from '@react-navigation/native-stack'
import { type ComponentType, type ElementType, type ReactElement, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Wall from 'src/components/Wall'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { useOnMount } from 'src/utils/useOnMount'

const TAG = 'navigator/screenLoader'

/**
 * A screen's code loads when the screen is first opened. The header belongs to the screen, so the
 * navigation service waits a moment for the code before it opens the screen.
 */

// biome-ignore lint/suspicious/noExplicitAny: a component may serve two routes, whose types don't meet
type OfAnyRoute = any

interface ScreenProps {
  route: OfAnyRoute
  navigation: OfAnyRoute
}

type ScreenOptions =
  NativeStackNavigationOptions | ((props: ScreenProps) => NativeStackNavigationOptions)

type ScreenComponent<Name extends Screens> = ComponentType<{
  route: RouteProp<StackParamList, Name>
  navigation: OfAnyRoute
}> & { navigationOptions?: ScreenOptions }

/** Registers screens with a navigator. */
type ScreenGroup = (Navigator: { Screen: ElementType }) => ReactElement[]

const loaders = new Map<string, () => Promise<{ default: ScreenComponent<never> }>>()
const loaded = new Map<string, ScreenComponent<never>>()

/** Loads a screen's code unless it is there already. Fails when the browser can't get it. */
export async function loadScreen(name: string): Promise<void> {
  const load = loaders.get(name)
  if (load && !loaded.has(name)) {
    loaded.set(name, (await load()).default)
  }
}

/** A tab or a sheet: its name, where its code is, and its parameters for when the app starts with it. */
export function tabOrSheet<Name extends Screens>(
  name: Name,
  load: () => Promise<{ default: ScreenComponent<Name> }>,
  initialParams?: StackParamList[Name]
): ScreenGroup {
  loaders.set(name, load as () => Promise<{ default: ScreenComponent<never> }>)
  const options = (props: ScreenProps) => {
    const own = loaded.get(name)?.navigationOptions
    try {
      return behindWalls((typeof own === 'function' ? own(props) : own) ?? untitled)
    } catch {
      return untitled // what the header can't use the screen can't either, and that tells of it
    }
  }
  return (Navigator) => [
    <Navigator.Screen
      key={name}
      name={name}
      component={Screen}
      options={options}
      initialParams={initialParams}
    />,
  ]
}

/** The same for a screen of a stack, whose header is the component's `navigationOptions`. */
export const screen: <Name extends Screens>(
  name: Name,
  load: () => Promise<{ default: ScreenComponent<Name> & { navigationOptions: ScreenOptions } }>,
  initialParams?: StackParamList[Name]
) => ScreenGroup = tabOrSheet

export const screenGroup =
  (...members: ScreenGroup[]): ScreenGroup =>
  (Navigator) =>
    members.flatMap((member) => member(Navigator))

/** A header's parts are drawn beside the screen, where one that fails would take all screens along. */
function behindWalls(options: NativeStackNavigationOptions) {
  const walled = { ...options }
  for (const part of ['headerLeft', 'headerTitle', 'headerRight'] as const) {
    const draw = options[part]
    if (typeof draw !== 'function') continue
    walled[part] = (props: object) => {
      const drawn = draw(props as never)
      return drawn && <Wall>{drawn}</Wall>
    }
  }
  return walled
}

// Without a header of its own yet, the screen would be titled with the name that it has in the code.
const untitled: NativeStackNavigationOptions = { title: '' }

/** Draws the route's screen, and a spinner while its code is on the way. */
function Screen({
  route,
  navigation,
}: {
  route: RouteProp<StackParamList>
  navigation: NativeStackNavigationProp<StackParamList>
}) {
  const dispatch = useDispatch()
  const [Component, setComponent] = useState(() => loaded.get(route.name))
  const [failure, setFailure] = useState<{ error: unknown }>()
  useOnMount(() => {
    if (Component) return
    loadScreen(route.name).then(
      () => {
        setComponent(() => loaded.get(route.name))
        navigation.setOptions({}) // has the navigator look again for the component's header
      },
      (error) => {
        Logger.error(TAG, `Could not load the screen ${route.name}`, ensureError(error))
        if (navigation.canGoBack()) {
          dispatch(showError(ErrorMessages.FETCH_FAILED))
          navigation.goBack()
        } else {
          setFailure({ error })
        }
      }
    )
  })

  if (failure) throw failure.error
  if (Component) return <Component route={route as never} navigation={navigation} />
  return (
    <View style={styles.loading}>
      <ActivityIndicator />
    </View>
  )
}

const styles = StyleSheet.create({
  loading: { flex: 1, justifyContent: 'center', backgroundColor: Colors.white },
})
