import type { RouteProp } from '@react-navigation/native'
import type {
  NativeStackNavigationOptions,
  NativeStackNavigationProp,
} from '@react-navigation/native-stack'
import { type ComponentType, useEffect, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch } from 'src/store/hooks'
import Colors from 'src/styles/colors'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

const TAG = 'navigator/screenLoader'

/**
 * A screen's code loads when the screen is first opened. The header belongs to the screen, so the
 * navigation service waits a moment for the code before it opens the screen.
 */

interface ScreenProps {
  route: any
  navigation: any
}

type ScreenOptions =
  NativeStackNavigationOptions | ((props: ScreenProps) => NativeStackNavigationOptions)

// `navigation` is loosely typed because a component may serve two routes, whose types don't meet.
type ScreenComponent<Name extends Screens> = ComponentType<{
  route: RouteProp<StackParamList, Name>
  navigation: any
}> & { navigationOptions?: ScreenOptions }

interface Registration {
  name: Screens
  load: () => Promise<{ default: ScreenComponent<never> }>
  options?: ScreenOptions
}

const registrations = new Map<string, Registration>()
const loaded = new Map<string, ScreenComponent<never>>()

/** Whether this version of the app has a screen of that name. */
export const hasScreen = (name: Screens) => registrations.has(name)

/** Loads a screen's code unless it is there already. Fails when the browser can't get it. */
export async function loadScreen(name: string): Promise<void> {
  const registration = registrations.get(name)
  if (registration && !loaded.has(name)) {
    loaded.set(name, (await registration.load()).default)
  }
}

/** @param options the header; without them, the component's own `navigationOptions`. */
export function screen<Name extends Screens>(
  name: Name,
  load: () => Promise<{ default: ScreenComponent<Name> }>,
  options?: ScreenOptions
): Registration {
  const registration = { name, load, options } as Registration
  registrations.set(name, registration)
  return registration
}

/** Gives the function that registers the screens with a navigator. */
export function screenGroup(...group: Registration[]) {
  return (Navigator: { Screen: ComponentType<any> }) =>
    group.map(({ name, options }) => (
      <Navigator.Screen
        key={name}
        name={name}
        component={Screen}
        options={(props: ScreenProps) => {
          const current = options ?? loaded.get(name)?.navigationOptions
          return typeof current === 'function' ? current(props) : (current ?? untitled)
        }}
      />
    ))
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
  useEffect(() => {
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
  }, [])

  if (failure) throw failure.error
  if (Component) return <Component route={route as never} navigation={navigation} />
  return (
    <View style={styles.loading}>
      <ActivityIndicator color={Colors.accent} />
    </View>
  )
}

const styles = StyleSheet.create({
  loading: { flex: 1, justifyContent: 'center', backgroundColor: Colors.white },
})
