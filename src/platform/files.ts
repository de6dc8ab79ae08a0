import * as FileSystem from 'expo-file-system/legacy'
import { Platform } from 'react-native'

export interface Files {
  /** The file's text, or null when there is no such file. */
  read: (path: string) => Promise<string | null>
  /** Replaces the file whole: a crash in the middle leaves the old text or the new one. */
  write: (path: string, text: string) => Promise<void>
  append: (path: string, text: string) => Promise<void>
  /** Copies the bytes as they are; does nothing when there is no such file. */
  copy: (from: string, to: string) => Promise<void>
  /** The folder's files, with their bytes; none when there is no such folder. */
  list: (folder: string) => Promise<{ name: string; modifiedAt: number; size: number }[]>
  remove: (path: string) => Promise<void>
}

const uriOf = (path: string) => (path.startsWith('file://') ? path : `file://${path}`)
/** Where a new text is complete before it takes the old one's place. */
const newcomerOf = (uri: string) => `${uri}.new`
const exists = async (uri: string) => (await FileSystem.getInfoAsync(uri)).exists

/**
 * Where the file's text is, or null for no file. On iOS a move first deletes its target, so a crash may
 * have left only the newcomer, which is whole there. On Android a newcomer may be half a text.
 */
async function find(uri: string): Promise<string | null> {
  if (await exists(uri)) return uri
  return Platform.OS === 'ios' && (await exists(newcomerOf(uri))) ? newcomerOf(uri) : null
}

async function ensureFolderOf(uri: string) {
  await FileSystem.makeDirectoryAsync(uri.slice(0, uri.lastIndexOf('/')), { intermediates: true })
}

export const files: Files = {
  async read(path) {
    const source = await find(uriOf(path))
    return source && FileSystem.readAsStringAsync(source)
  },
  async write(path, text) {
    const uri = uriOf(path)
    await ensureFolderOf(uri)
    if ((await find(uri)) === newcomerOf(uri)) {
      await FileSystem.moveAsync({ from: newcomerOf(uri), to: uri })
    }
    await FileSystem.writeAsStringAsync(newcomerOf(uri), text)
    await FileSystem.moveAsync({ from: newcomerOf(uri), to: uri })
  },
  async append(path, text) {
    await ensureFolderOf(uriOf(path))
    await FileSystem.writeAsStringAsync(uriOf(path), text, { append: true })
  },
  async copy(from, to) {
    const source = await find(uriOf(from))
    if (source) {
      await FileSystem.deleteAsync(uriOf(to), { idempotent: true })
      await FileSystem.copyAsync({ from: source, to: uriOf(to) })
    }
  },
  async list(folder) {
    const uri = uriOf(folder)
    if (!(await exists(uri))) {
      return []
    }
    const names = await FileSystem.readDirectoryAsync(uri)
    return Promise.all(
      names.map(async (name) => {
        const info = await FileSystem.getInfoAsync(`${uri}/${name}`)
        return info.exists
          ? { name, modifiedAt: info.modificationTime * 1000, size: info.size }
          : { name, modifiedAt: 0, size: 0 }
      })
    )
  },
  async remove(path) {
    await FileSystem.deleteAsync(uriOf(path), { idempotent: true })
    await FileSystem.deleteAsync(newcomerOf(uriOf(path)), { idempotent: true })
  },
}
