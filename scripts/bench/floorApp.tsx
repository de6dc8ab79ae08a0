/*
 * Draws a single word through the same layers of libraries that the wallet uses, so its start time
 * is what they cost by themselves. The start benchmark exports it, waits for its text and divides
 * the wallet's times by this one's.
 */
import 'src/platform/runtime'
import { NavigationContainer } from '@react-navigation/native'
import { createNativeStackNavigator } from '@react-navigation/native-stack'
import { configureStore } from '@reduxjs/toolkit'
import i18next from 'i18next'
import { initReactI18next, useTranslation } from 'react-i18next'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import Animated from 'react-native-reanimated'
import { Provider } from 'react-redux'
import createSagaMiddleware from 'redux-saga'
import { registerApp } from 'src/platform/host'

// The floor: an app with the wallet's navigator, animations, store and i18next, and nothing in them.

const Stack = createNativeStackNavigator()
const store = configureStore({
  reducer: () => ({}),
  // The saga middleware is set up as in a real store, but no saga is run.
  middleware: (defaults) => defaults().concat(createSagaMiddleware()),
})
// The texts are given here, so nothing has to be loaded for them. The promise is left alone on
// purpose.
void i18next
  .use(initReactI18next)
  .init({ lng: 'en', resources: { en: { translation: { done: 'Done' } } } })

/**
 * On the web the testID becomes data-testid, and benchStart waits for [data-testid=Floor]: change
 * both together.
 */
function Screen() {
  const { t } = useTranslation()
  return <Animated.Text testID="Floor">{t('done')}</Animated.Text>
}

registerApp('Floor', () => () => (
  <Provider store={store}>
    <GestureHandlerRootView>
      <NavigationContainer>
        <Stack.Navigator>
          <Stack.Screen name="Screen" component={Screen} />
        </Stack.Navigator>
      </NavigationContainer>
    </GestureHandlerRootView>
  </Provider>
))
