import type { Screens } from 'src/navigator/Screens'

/**
 * What each screen takes as route parameters; a screen that isn't listed takes none. A feature adds
 * its screen's line here. Where the parameters are more than a name or two, their type stands
 * beside the screen and is imported with `import type`.
 *
 * Parameters may end up in logs and in the state of the navigator: never put a secret in them.
 */
interface ScreenParams {
  [Screens.ErrorScreen]: { errorMessage?: string } | undefined
  [Screens.Language]: { nextScreen?: Screens } | undefined
  [Screens.LanguageModal]: { nextScreen?: Screens } | undefined
  [Screens.QRNavigator]: { screen: Screens.QRCode | Screens.QRScanner; params?: object } | undefined
  [Screens.TabNavigator]: { initialScreen?: Tab } | undefined
  [Screens.WebViewScreen]: { uri: string }
}

export type Tab = Screens.TabWallet | Screens.TabHome | Screens.TabDiscover

/** The parameters of every route; a screen takes its props as `NativeStackScreenProps<StackParamList, Screens.X>`. */
export type StackParamList = {
  [Name in Screens]: Name extends keyof ScreenParams ? ScreenParams[Name] : undefined
}

declare global {
  namespace ReactNavigation {
    interface RootParamList extends StackParamList {}
  }
}
