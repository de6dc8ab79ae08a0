// What runs a later part of the exported app, in the place of Expo's own loader. That takes whatever
// answers for the part, and many a host answers a file that it lacks with its page.
type Part = HTMLScriptElement & {
  /** Set by the file itself, which scripts/bundle/splitForWeb.js has begin with that. */
  hasRun?: true
}

const parts = new Map<string, Promise<void>>()

const run = (file: string) =>
  new Promise<void>((resolve, reject) => {
    const part: Part = document.createElement('script')
    const fail = () => {
      // The name by which the app knows that it may ask again (src/platform/whenLoaded.ts).
      reject(Object.assign(new Error(`${file} did not arrive`), { name: 'AsyncRequireError' }))
    }
    part.onerror = fail
    part.onload = () => {
      if (part.hasRun) return resolve()
      // The browser would keep the wrong file under this name.
      fetch(file, { cache: 'reload' }).then(fail, fail)
    }
    part.src = file
    document.head.append(part)
  }).catch((error) => {
    parts.delete(file)
    throw error
  })

globalThis.loadPart = (file) => {
  const part = parts.get(file) ?? run(file)
  parts.set(file, part)
  return part
}

declare global {
  /** Runs a file once. One that did not arrive can be asked for again. */
  var loadPart: (file: string) => Promise<void>
}
