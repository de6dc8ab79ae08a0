import type { Screens } from 'src/navigator/Screens'

export interface VerifyRoutes {
  [Screens.VerificationStartScreen]: { hasOnboarded?: boolean } | undefined
}
