import type { Files } from './files'

/** Real files: the browser keeps a private file system for every page origin. */
async function folderOf(path: string, create: boolean): Promise<FileSystemDirectoryHandle> {
  let folder = await navigator.storage.getDirectory()
  for (const name of segments(path)) {
    folder = await folder.getDirectoryHandle(name, { create })
  }
  return folder
}

const segments = (path: string) =>
  path
    .replace(/^file:\/\//, '')
    .split('/')
    .filter(Boolean)

async function fileHandle(path: string, create: boolean): Promise<FileSystemFileHandle> {
  const names = segments(path)
  const folder = await folderOf(names.slice(0, -1).join('/'), create)
  return folder.getFileHandle(names.at(-1)!, { create })
}

async function unlessMissing<T, U>(step: Promise<T>, whenMissing: U): Promise<T | U> {
  try {
    return await step
  } catch (error) {
    if ((error as DOMException).name === 'NotFoundError') {
      return whenMissing
    }
    throw error
  }
}

export const files: Files = {
  async read(path) {
    const handle = await unlessMissing(fileHandle(path, false), null)
    // A read fails when it falls into the moment in which another tab replaces the file, as it may do again and again.
    const text = async (tries = 5): Promise<string> => {
      const reading = handle!.getFile().then((file) => file.text())
      return tries > 1 ? reading.catch(() => text(tries - 1)) : reading
    }
    return handle && text()
  },
  async write(path, text) {
    // The browser writes to a copy, which takes the file's place when it is closed.
    const stream = await (await fileHandle(path, true)).createWritable()
    await stream.write(text)
    await stream.close()
  },
  async append(path, text) {
    const handle = await fileHandle(path, true)
    const stream = await handle.createWritable({ keepExistingData: true })
    await stream.write({ type: 'write', position: (await handle.getFile()).size, data: text })
    await stream.close()
  },
  async copy(from, to) {
    const source = await unlessMissing(fileHandle(from, false), null)
    if (source) {
      const stream = await (await fileHandle(to, true)).createWritable()
      await stream.write(await source.getFile())
      await stream.close()
    }
  },
  async list(path) {
    const found: { name: string; modifiedAt: number; size: number }[] = []
    const folder = await unlessMissing(folderOf(path, false), null)
    for await (const handle of folder?.values() ?? []) {
      // The copy of a file that is being written is listed too, and gone a moment later.
      if (handle.kind !== 'file' || handle.name.endsWith('.crswap')) continue
      const file = await unlessMissing(handle.getFile(), null)
      if (file) found.push({ name: handle.name, modifiedAt: file.lastModified, size: file.size })
    }
    return found
  },
  async remove(path) {
    const names = segments(path)
    const folder = await unlessMissing(folderOf(names.slice(0, -1).join('/'), false), null)
    await unlessMissing(folder?.removeEntry(names.at(-1)!) ?? Promise.resolve(), undefined)
  },
}
