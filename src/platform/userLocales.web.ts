// Expo's list also tells how each language writes numbers, which a browser is slow to find out.
export const userLocales: typeof import('./userLocales').userLocales = () =>
  (navigator.languages?.length ? navigator.languages : [navigator.language]).map((languageTag) => ({
    languageTag,
    languageCode: languageTag.split('-')[0]!,
    regionCode:
      /^[a-z]+(?:-[a-z]{4})?-([a-z]{2}|\d{3})\b/i.exec(languageTag)?.[1]?.toUpperCase() ?? null,
    currencyCode: null,
  }))
