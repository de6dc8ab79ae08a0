import { readdirSync, statSync } from 'node:fs'
import path from 'node:path'

/** The files of a folder and of those in it, as addresses name them: "/assets/a.png". */
export const filesIn = (folder: string): string[] =>
  readdirSync(folder, { recursive: true })
    .map((name) => `/${String(name).replaceAll(path.sep, '/')}`)
    .filter((name) => statSync(folder + name).isFile())
    .sort()
