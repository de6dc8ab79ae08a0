import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import type { ParseKeys } from 'i18next'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import DisconnectBanner from 'src/components/connected/DisconnectBanner'
import Logo from 'src/images/Logo'
import BackButton from 'src/navigator/headers/BackButton'
import CloseButton from 'src/navigator/headers/CloseButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { styles as headerStyles } from 'src/navigator/headers/styles'
import { Colors } from 'src/styles/colors'
import { Spacing, width } from 'src/styles/styles'

/**
 * The headers of the app's screens. A screen that needs more copies one and changes the copy:
 * `{ ...headerWithBackButton, headerTitle: … }`.
 */

export const noHeader: NativeStackNavigationOptions = { headerShown: false }

export const noHeaderGestureDisabled: NativeStackNavigationOptions = {
  headerShown: false,
  gestureEnabled: false,
}

/** For a screen with a header of its own that iPhones bring in from below. */
export const slideFromBottom: NativeStackNavigationOptions = {
  ...noHeader,
  ...(Platform.OS === 'ios' && { animation: 'slide_from_bottom' }),
}

/** Every screen of the main stack starts from these. */
export const emptyHeader: NativeStackNavigationOptions = {
  headerShown: true,
  title: '', // iOS would show the route's name
  headerTitle: () => null, // an empty text would still be a heading
  headerTitleStyle: StyleSheet.flatten([headerStyles.headerTitle, headerStyles.screenHeader]),
  headerTitleAlign: 'center',
  headerBackVisible: false,
  headerShadowVisible: false,
  headerStyle: { backgroundColor: Colors.white },
}

export const headerWithBackButton: NativeStackNavigationOptions = {
  ...emptyHeader,
  headerLeft: ({ canGoBack }) => (canGoBack ? <BackButton /> : null),
}

export const headerWithTitle = (
  title: ParseKeys,
  testID?: string
): NativeStackNavigationOptions => ({
  ...headerWithBackButton,
  headerTitle: () => <Title text={title} testID={testID} />,
})

function Title({ text, testID }: { text: ParseKeys; testID?: string }) {
  const { t } = useTranslation()
  return <HeaderTitleWithSubtitle title={t(text)} testID={testID} />
}

export const headerWithCloseButton: NativeStackNavigationOptions = {
  ...emptyHeader,
  headerLeft: () => (
    <View style={[headerStyles.topElementsContainer, styles.closeButton]}>
      <CloseButton testID="CloseButton" />
    </View>
  ),
}

/** The header of the three tabs, whose navigator adds the buttons. */
export const tabHeader: NativeStackNavigationOptions = {
  ...emptyHeader,
  headerLeft: () => (
    <View style={[headerStyles.topElementsContainer, styles.tabLeft]}>
      <Logo size={22} color={Colors.black} />
    </View>
  ),
}

// An empty view, where the header needs something to keep its side.
const placeholder = () => <View />

/** The headers of the onboarding, which lie over the screen and tell when the app is offline. */
export const nuxNavigationOptions: NativeStackNavigationOptions = {
  headerShown: true,
  headerTransparent: true,
  headerStyle: { backgroundColor: 'transparent' },
  headerBackVisible: false,
  headerLeft: ({ canGoBack }) => (canGoBack ? <BackButton /> : <View />),
  headerRight: placeholder,
  headerTitle: () => (
    <View style={styles.connection}>
      <DisconnectBanner />
    </View>
  ),
}

export const nuxNavigationOptionsOnboarding: NativeStackNavigationOptions = {
  ...nuxNavigationOptions,
  headerLeft: ({ canGoBack }) => (canGoBack ? <BackButton /> : <View />),
}

export const nuxNavigationOptionsNoBackButton: NativeStackNavigationOptions = {
  ...nuxNavigationOptions,
  headerLeft: placeholder,
}

const styles = StyleSheet.create({
  connection: { maxWidth: 0.5 * width }, // texts such as "Cancel" stand beside it
  closeButton: { marginLeft: -Spacing.Small12 },
  tabLeft: { marginLeft: Spacing.Regular16, marginRight: Spacing.Smallest8 },
})
