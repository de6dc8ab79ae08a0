import { configureStore } from '@reduxjs/toolkit'
import { waitFor } from '@testing-library/react'
import createSagaMiddleware from 'redux-saga'
import { startVendors } from 'services/vendors/startVendors'
import type { State } from 'src/i18n/slice'
import { keyValueStore } from 'src/platform/keyValueStore'

const mockFiles = new Map<string, string>()
jest.mock('src/platform/files', () => ({
  files: {
    read: async (path: string) => mockFiles.get(path) ?? null,
    write: async (path: string, text: string) => void mockFiles.set(path, text),
    append: async () => {},
  },
}))

let vendors: Awaited<ReturnType<typeof startVendors>>
const requests = jest.spyOn(globalThis, 'fetch')
const requested = () =>
  requests.mock.calls.flatMap(([url]) => /localDistribution\/([^?]+)/.exec(`${url}`)?.[1] ?? [])

beforeEach(async () => {
  mockFiles.clear()
  vendors = await startVendors()
  globalThis.zentavoSettings = vendors.settings
  await vendors.post('/test/texts', { language: 'de', texts: { cancel: 'Lieber nicht' } })
  await vendors.post('/test/texts', { language: 'fr-FR', texts: { cancel: 'Non merci' } })
})
afterEach(() => vendors.stop())

/** A new run of the app, which finds this state and the files of earlier runs. */
async function start(stored: Partial<State> = {}) {
  jest.resetModules()
  requests.mockClear()
  const { OTA_TRANSLATIONS_FILEPATH } = await import('src/config')
  const { reducer, setLanguage } = await import('src/i18n/slice')
  const { initI18n, switchLanguage, translator } = await import('src/i18n/translator')
  const { i18nSaga } = await import('src/i18n/saga')
  const { Logger } = await import('src/utils/Logger')

  const initial = reducer(undefined, { type: '' })
  const i18n = { ...initial, language: 'de', allowOtaTranslations: true, ...stored }
  const sagas = createSagaMiddleware()
  const store = configureStore({
    reducer: { i18n: reducer },
    preloadedState: { i18n },
    middleware: (getDefault) => getDefault().concat(sagas),
  })
  await initI18n(i18n.language!, i18n.allowOtaTranslations, i18n.otaTranslationsAppVersion)
  sagas.run(i18nSaga)
  const state = () => store.getState().i18n
  const choose = (language: string) => {
    store.dispatch(setLanguage(language))
    return switchLanguage(language)
  }
  return {
    state,
    choose,
    errors: jest.spyOn(Logger, 'error'),
    warnings: jest.spyOn(Logger, 'warn'),
    path: OTA_TRANSLATIONS_FILEPATH,
    cancel: () => translator.t('cancel'),
    text: (key: 'ok' | 'close') => translator.t(key),
    /** Chooses the language, and waits until its texts are recorded. */
    async fetch(language: string) {
      const { otaTranslationsAppVersion: version, otaTranslationsLanguage: before } = state()
      await choose(language)
      await waitFor(() =>
        expect([state().otaTranslationsAppVersion, state().otaTranslationsLanguage]).not.toEqual([
          version,
          before,
        ])
      )
      return state()
    },
  }
}

test('only the chosen language is fetched and kept, by the code that the distribution has for it', async () => {
  const app = await start()
  await app.fetch('de')
  expect(app.cancel()).toBe('Lieber nicht')
  expect(await app.fetch('fr-FR')).toMatchObject({ otaTranslationsLanguage: 'fr-FR' })
  expect(app.cancel()).toBe('Non merci')
  expect(JSON.parse(mockFiles.get(app.path)!)).toEqual({ 'fr-FR': { cancel: 'Non merci' } })
})

test('stored texts show from the start, and are fetched again only after a new publication', async () => {
  const app = await start(await (await start()).fetch('de'))
  expect(app.cancel()).toBe('Lieber nicht')
  await app.choose('de')
  await waitFor(() => expect(requested()).toEqual(['manifest.json']))
  await requests.mock.results[0]!.value

  await vendors.post('/test/texts', { language: 'de', texts: { cancel: 'Doch nicht' } })
  await app.choose('de')
  await waitFor(() => expect(app.cancel()).toBe('Doch nicht'))
  expect(requested().filter((path) => path === 'content/de/0.json')).toHaveLength(1)
})

test('a text that refers to itself costs only itself, and its correction is taken at once', async () => {
  const texts = { cancel: 'Doch nicht', ok: '$t(ok)', close: '$t(done)', done: '$t(close)' }
  await vendors.post('/test/texts', { language: 'de', texts })
  const app = await start()
  const stored = await app.fetch('de')
  expect(app.warnings.mock.calls.flat()).toContain('$t(ok)')
  expect([app.cancel(), app.text('ok'), app.text('close')]).toEqual([
    'Doch nicht',
    'OK',
    'Schließen',
  ])

  // An earlier version has stored such texts as they came.
  mockFiles.set(app.path, JSON.stringify({ de: texts }))
  const next = await start(stored)
  expect([next.cancel(), next.text('ok')]).toEqual(['Doch nicht', 'OK'])
  await vendors.post('/test/texts', { language: 'de', texts: { ok: 'Gut' } })
  await next.choose('de')
  await waitFor(() => expect(next.text('ok')).toBe('Gut'))
})

test('a start after two that ended in an error goes without stored texts, and the next one has them', async () => {
  const stored = await (await start()).fetch('de')
  await keyValueStore.set('failed-starts', '2')
  expect((await start(stored)).cancel()).toBe('Abbrechen')
  await keyValueStore.set('failed-starts', '0')
  expect((await start(stored)).cancel()).toBe('Lieber nicht')
})

test('texts of another version of the app wait until they are fetched again', async () => {
  const stored = await (await start()).fetch('de')
  const app = await start({ ...stored, otaTranslationsAppVersion: '1.2.0' })
  expect(app.cancel()).toBe('Abbrechen')
  await app.fetch('de')
  expect(app.cancel()).toBe('Lieber nicht')
})

test('switched off, it uses no stored text and asks for none', async () => {
  const stored = await (await start()).fetch('de')
  const app = await start({ ...stored, allowOtaTranslations: false })
  expect(app.cancel()).toBe('Abbrechen')
  await app.choose('fr-FR')
  expect(requested()).toEqual([])
})

test.each(['{"de": {"can', 'null', '{"de": {"cancel": {"a": "b"}}}'])(
  'the app starts with its own texts when the file holds %s',
  async (content) => {
    const earlier = await start()
    const stored = await earlier.fetch('de')
    mockFiles.set(earlier.path, content)
    expect((await start(stored)).cancel()).toBe('Abbrechen')
  }
)

test.each([
  ['manifest.json', { status: 503 }],
  ['manifest.json', { body: {} }],
  ['content/de/0.json', { status: 503 }],
  ['content/de/0.json', { body: '<html>Sign in to this network</html>' }],
])('after %s came as %j, the next check fetches the texts', async (file, answer) => {
  const app = await start()
  const before = app.state()
  vendors.server.overrideNext(`/crowdin/localDistribution/${file}`, answer)
  await app.choose('de')
  await waitFor(() =>
    expect(app.errors.mock.lastCall?.[1]).toBe('Failed to fetch OTA translations')
  )
  expect(app.state()).toEqual(before)
  await app.fetch('de')
  expect(app.cancel()).toBe('Lieber nicht')
})
