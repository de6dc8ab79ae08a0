import { OTA_TRANSLATIONS_FILEPATH } from 'src/config'
import type { StringTable } from 'src/i18n/locales'
import { files } from 'src/platform/files'

/** Texts that came over the air, by locale code. Only `withCorrections` may look into them. */
export type OtaTranslationsFile = Record<string, unknown>

/** The stored texts; none when they can't be read. */
export async function getOtaTranslations(): Promise<OtaTranslationsFile> {
  try {
    return { ...JSON.parse((await files.read(OTA_TRANSLATIONS_FILEPATH)) ?? '{}') }
  } catch {
    return {}
  }
}

export const saveOtaTranslations = (texts: OtaTranslationsFile): Promise<void> =>
  files.write(OTA_TRANSLATIONS_FILEPATH, JSON.stringify(texts))

type Branch = Record<string, unknown>

const kindOf = (node: unknown) =>
  Array.isArray(node) ? 'list' : node === null ? 'null' : typeof node

function corrected(node: unknown, correction: unknown, original: unknown): unknown {
  const kind = kindOf(correction)
  const model = node ?? original
  if (model !== undefined && kind !== kindOf(model)) return node
  if (typeof correction === 'string') return correction.trim() ? correction : node
  if (kind !== 'object' && !(kind === 'list' && node)) return node

  const branch = Object.assign(kind === 'list' ? [] : {}, node) as Branch
  for (const [key, value] of Object.entries(correction as Branch)) {
    // Names such as "__proto__" belong to every object, and screens count on the length of a list.
    if (key in Object.prototype || (kind === 'list' && !(key in branch))) continue
    const text = corrected(branch[key], value, (original as Branch | undefined)?.[key])
    if (text !== undefined) branch[key] = text
  }
  return branch
}

/**
 * The table with the texts that came over the air. Whatever was published, it keeps its shape, which the
 * English table gives where it lacks a key, and loses no text to an empty one.
 */
export const withCorrections = (table: StringTable, corrections: unknown, english?: StringTable) =>
  corrected(table, corrections, english) as StringTable
