import { getLocales, type Locale } from 'expo-localization'

type UserLocale = Pick<Locale, 'languageTag' | 'languageCode' | 'regionCode' | 'currencyCode'>

/** The user's languages, the best known first. */
export const userLocales = (): UserLocale[] => getLocales()
