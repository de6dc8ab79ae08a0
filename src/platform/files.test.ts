/*
 * Tests the phones' file module on real files in temporary folders, with a mocked file system
 * package whose writes and moves can be stopped halfway. The mocks are registered before the
 * module is required, since it takes hold of the package when it loads. One test stops two writes
 * in a row at every combination of steps and then reads the file; the other follows set-aside
 * states through the state file's module, down to the folder's contents.
 */
import * as fs from 'node:fs'
import { tmpdir } from 'node:os'
import { Platform } from 'react-native'
import { keyValueStore } from 'src/platform/keyValueStore'
import { until } from 'testing/until'

const newFolder = () => fs.mkdtempSync(`${tmpdir()}/files-`)

/** Ends the app after this many steps. */
let stepsLeft = Number.POSITIVE_INFINITY
/**
 * With 0 left the first call throws, with 2 the third. The count keeps falling, so every later
 * call throws too until `stepsLeft` is set again.
 */
function step() {
  if (stepsLeft-- <= 0) throw new Error('killed')
}

// What the phones' systems do, on real files.
jest.doMock('expo-file-system/legacy', () => {
  const pathOf = (uri: string) => uri.replace('file://', '')
  return {
    getInfoAsync: async (uri: string) => {
      const exists = fs.existsSync(pathOf(uri))
      return { exists, modificationTime: exists && fs.statSync(pathOf(uri)).mtimeMs / 1000 }
    },
    readDirectoryAsync: async (uri: string) => fs.readdirSync(pathOf(uri)),
    makeDirectoryAsync: async (uri: string) => fs.mkdirSync(pathOf(uri), { recursive: true }),
    readAsStringAsync: async (uri: string) => fs.readFileSync(pathOf(uri), 'utf8'),
    async writeAsStringAsync(uri: string, text: string) {
      step()
      // A kill between these two writes leaves 'new' of 'newer', which is none of the texts the
      // test accepts.
      if (Platform.OS === 'android') {
        fs.writeFileSync(pathOf(uri), text.slice(0, 3))
        step()
      }
      fs.writeFileSync(pathOf(uri), text)
    },
    deleteAsync: async (uri: string) => fs.rmSync(pathOf(uri), { force: true }),
    copyAsync: async ({ from, to }: { from: string; to: string }) =>
      fs.copyFileSync(pathOf(from), pathOf(to)),
    async moveAsync({ from, to }: { from: string; to: string }) {
      step()
      // A kill here leaves the target deleted and the text only under its old name.
      if (Platform.OS === 'ios') {
        fs.rmSync(pathOf(to), { force: true })
        step()
      }
      fs.renameSync(pathOf(from), pathOf(to))
    },
  }
})

// The factory runs once and its result is kept, so the test and the code under it see the same
// folder.
jest.doMock('src/platform/directories', () => ({ documentsDirectory: newFolder() }))
jest.doMock('src/platform/files', () => require('./files.ts'))

const { files }: typeof import('./files') = require('./files.ts')

test.each(['android', 'ios'] as const)(
  '%s: whenever the app is killed, a file is whole',
  async (os) => {
    jest.replaceProperty(Platform, 'OS', os)
    for (const earlier of [null, 'earlier']) {
      // Five counts reach every step. On iOS `first` = 2 lets the write and the deletion happen
      // but not the rename, so 'newer' exists only as `.new`. The second write then takes five
      // steps, two of them to put 'newer' in place, and `second` = 4 stops it just before its last
      // rename.
      for (let first = 0; first < 5; first++) {
        for (let second = 0; second < 5; second++) {
          const path = `${newFolder()}/state`
          if (earlier) await files.write(path, earlier)
          stepsLeft = first
          await files.write(path, 'newer').catch(() => {})
          stepsLeft = second
          await files.write(path, 'newest').catch(() => {})
          stepsLeft = Number.POSITIVE_INFINITY
          // Without an earlier text, null is a fair result: no file rather than a broken one.
          expect([earlier, 'newer', 'newest']).toContain(await files.read(path))
        }
      }
    }
  }
)

test('a state that is set aside is kept once, until the wallet is removed', async () => {
  const { fileStorage, removeEarlierStates } =
    require('src/store/stateFile') as typeof import('src/store/stateFile')
  const { documentsDirectory } = require('src/platform/directories')
  await keyValueStore.set('persist:root', 'of an earlier version')
  const storage = fileStorage('root', 'legacy')
  for (const text of ['first', 'second']) {
    await storage.write(text)
    for (let starts = 0; starts < 2; starts++) {
      await storage.setAside() // after the first start the app has ended before it could write
      const setAsideAt = Date.now()
      await until(() => Date.now() > setAsideAt) // copies are told apart by their time
    }
  }
  await storage.write('third')
  const folder = `${documentsDirectory}/state`
  const kept = () =>
    fs.readdirSync(folder).map((name) => fs.readFileSync(`${folder}/${name}`, 'utf8'))
  // Sorted, because the listing follows the files' names and not their texts.
  expect(kept().sort()).toEqual(['first', 'second', 'third'])
  await removeEarlierStates()
  expect(kept()).toEqual(['third'])
  expect(await keyValueStore.get('persist:root')).toBe('')
})
