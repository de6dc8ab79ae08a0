import { Logger } from 'src/utils/Logger'
import { ONE_DAY_IN_MILLIS } from 'src/utils/timeConstants'
import { pause } from 'src/utils/waiting'

const mockFolder = new Map<string, { text: string; modifiedAt: number }>()
const nameOf = (path: string) => path.split('/').at(-1)!

jest.mock('src/platform/files', () => ({
  files: {
    async append(path: string, text: string) {
      const earlier = mockFolder.get(nameOf(path))?.text ?? ''
      mockFolder.set(nameOf(path), { text: earlier + text, modifiedAt: Date.now() })
    },
    read: async (path: string) => mockFolder.get(nameOf(path))?.text ?? null,
    write: async (path: string, text: string) =>
      void mockFolder.set(nameOf(path), { text, modifiedAt: Date.now() }),
    list: async () =>
      [...mockFolder].map(([name, { text, modifiedAt }]) => ({
        name,
        modifiedAt,
        size: text.length,
      })),
    async remove(path: string) {
      if (!mockFolder.delete(nameOf(path))) throw new Error(`${path} isn't deletable`)
    },
  },
}))

test('the log file has every line in its order, and no secret link', async () => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) {
    jest.spyOn(console, level).mockImplementation(() => {})
  }
  Logger.overrideConsoleLogs()
  Logger.info('tag', 'first', { a: 1 })
  Logger.warn('tag', new Error('No app opens wc:7f6e@2?symKey=5ec1e7'))
  console.debug('third')
  await pause()

  const { text } = mockFolder.get(Logger.getCurrentLogFileName())!
  const time = '\\[\\d{4}-\\d\\d-\\d\\dT[\\d:.]{12}Z\\]'
  expect(text).toMatch(
    new RegExp(
      `^INFO  ${time} tag first {"a":1}\nWARN  ${time} tag Error: No app opens wc:\n[^]*DEBUG ${time} third\n$`
    )
  )
})

test('log files are removed after 60 days, also when the log of earlier versions is out of reach', async () => {
  for (const days of [59, 61]) {
    const modifiedAt = Date.now() - days * ONE_DAY_IN_MILLIS
    mockFolder.set(`${days} days old`, { text: '', modifiedAt })
  }
  await Logger.cleanupOldLogs()
  const kept = (await Logger.getLogsToAttach()).map(({ name }) => name)
  expect(kept).toContain('59 days old')
  expect(kept).not.toContain('61 days old')
})

test('a log file keeps its latest lines within its limit', async () => {
  const text = () => mockFolder.get(Logger.getCurrentLogFileName())!.text
  for (let line = 1; line <= 50; line++) {
    Logger.info('tag', `line ${line}`, 'x'.repeat(100_000))
    await pause()
    expect(text().length).toBeLessThanOrEqual(2_000_000)
  }
  expect(text()).toMatch(/^INFO {2}\[/)
  expect(text()).toContain('line 50')
  expect(text()).toContain('line 45')
})

test('a request for support goes out without a log that is too large', async () => {
  mockFolder.set('2026-Jan.txt', { text: 'x'.repeat(10_000_000), modifiedAt: Date.now() })
  const attached = (await Logger.getLogsToAttach()).map(({ name }) => name)
  expect(attached).toContain(Logger.getCurrentLogFileName())
  expect(attached).not.toContain('2026-Jan.txt')
})
