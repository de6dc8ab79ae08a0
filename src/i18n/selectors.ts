import type { StoreState } from 'src/store/StoreState'

export const currentLanguageSelector = (state: StoreState) => state.i18n.language
export const allowOtaTranslationsSelector = (state: StoreState) => state.i18n.allowOtaTranslations
export const otaTranslationsLastUpdateSelector = (state: StoreState) =>
  state.i18n.otaTranslationsLastUpdate
export const otaTranslationsAppVersionSelector = (state: StoreState) =>
  state.i18n.otaTranslationsAppVersion
export const otaTranslationsLanguageSelector = (state: StoreState) =>
  state.i18n.otaTranslationsLanguage
