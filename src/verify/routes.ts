import type { Screens } from 'src/navigator/Screens'
import type { Countries } from 'src/utils/Countries'

export interface VerifyRoutes {
  [Screens.VerificationStartScreen]:
    | {
        /** The screen finds out by itself whether it is part of the onboarding. Others build on telling it. */
        hasOnboarded?: boolean
        selectedCountryCodeAlpha2?: string
      }
    | undefined
  [Screens.VerificationCodeInputScreen]: {
    e164Number: string
    countryCallingCode: string
    registrationStep?: { step: number; totalSteps: number }
  }
  [Screens.SelectCountry]: {
    countries: Countries
    selectedCountryCodeAlpha2: string
    /** Has to close the screen, too. */
    onSelectCountry: (countryCodeAlpha2: string) => void
  }
}
