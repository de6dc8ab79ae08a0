/*
 * Serves translations the way a distribution does: a manifest lists the file paths of each
 * language, and each path yields the texts of one publication. Both routes read the same list, and
 * a file's path comes from its position there, so entries may only be appended: removing or moving
 * one would make paths already handed out lead to other texts.
 */
import { Refusal, Reply } from '../http'
import type { Context, Service } from '../service'

const HASH = 'localDistribution'

/** The distribution has codes of its own for some of the app's languages. */
const languageMapping = {
  en: { locale: 'en-US' },
  'es-ES': { locale: 'es-419' },
  ru: { locale: 'ru-RU' },
  fr: { locale: 'fr-FR' },
  it: { locale: 'it-IT' },
  uk: { locale: 'uk-UA' },
  th: { locale: 'th-TH' },
  tr: { locale: 'tr-TR' },
  pl: { locale: 'pl-PL' },
  vi: { locale: 'vi-VN' },
}

/**
 * 'es-419' becomes 'es-ES'; a language that is no locale in the mapping, such as 'de', stays as it
 * is.
 */
const codeOf = (language: string) =>
  Object.entries(languageMapping).find(([, { locale }]) => locale === language)?.[0] ?? language

/** A distribution of corrected texts, empty at first. Each publication at /test/texts adds a file. */
export function crowdinService({ keep }: Context): Service {
  const published = keep('texts', [] as { code: string; texts: unknown; timestamp: number }[])
  const newest = () => published.at(-1)?.timestamp ?? 1

  const pathOf = (code: string, index: number) => `/content/${code}/${index}.json`

  return {
    remoteConfig: { allowOtaTranslations: 'true' },
    routes: {
      [`GET /crowdin/${HASH}/manifest.json`]: () => {
        const content: Record<string, string[]> = {}
        for (const [index, { code }] of published.entries()) {
          // The index counts over all languages: texts for 'fr-FR', 'it-IT' and 'fr-FR' again give
          // fr the files 0 and 2, and it the file 1.
          content[code] = [...(content[code] ?? []), pathOf(code, index)]
        }
        const languages = Object.keys(content)
        return { timestamp: newest(), languages, language_mapping: languageMapping, content }
      },
      [`GET /crowdin/${HASH}/*path`]: ({ params }) => {
        const file = published.find(({ code }, index) => pathOf(code, index) === `/${params.path}`)
        if (!file) throw new Refusal(404, 'No such file')
        return file.texts
      },
      'POST /test/texts': ({ json }) => {
        const { language, texts } = json<{ language?: string; texts?: unknown }>()
        if (!language || !texts) throw new Refusal(400, 'A publication needs a language and texts')
        // In seconds, but always above the last one, so that two publications within one second
        // still differ: after 1000, a second one at 1000 gets 1001.
        const timestamp = Math.max(newest() + 1, Math.floor(Date.now() / 1000))
        published.push({ code: codeOf(language), texts, timestamp })
        return new Reply(200)
      },
    },
  }
}
