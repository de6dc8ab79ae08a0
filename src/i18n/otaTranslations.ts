import { OTA_TRANSLATIONS_FILEPATH } from 'src/config'
import { partsIn } from 'src/i18n/textParts'
import { files } from 'src/platform/files'
import { Logger } from 'src/utils/Logger'

const TAG = 'i18n/otaTranslations'

/** Texts that came over the air, by locale code. Only `fittingTexts` may look into them. */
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

const kindOf = (node: unknown) => (Array.isArray(node) ? 'list' : typeof node)

/** A published text may be longer than what it replaces, but not so long that it would freeze a screen. */
const mostLetters = (texts: string[]) => 100 + 3 * Math.max(...texts.map(({ length }) => length))

/**
 * Whether the text asks for no other values, texts and elements: they might not be there, or be itself. It may leave
 * some out.
 */
function canReplace(text: string, own: string | undefined, english: string | undefined) {
  const originals = [own, english].filter((original) => original !== undefined)
  if (!text.trim() || text.length > mostLetters(originals)) return false
  try {
    const known = originals.flatMap(partsIn)
    return partsIn(text).every((part) => known.includes(part))
  } catch {
    return false
  }
}

/**
 * The published texts that can stand in the table's place, or in that of the English texts which it lacks.
 * Whatever else was published is left out, and costs only itself.
 */
export function fittingTexts(published: unknown, own: unknown, english: unknown): unknown {
  const kind = kindOf(published)
  if (!published || kind !== kindOf(own ?? english)) return undefined
  if (kind === 'string') {
    const [text, ...originals] = [published, own, english] as string[]
    if (canReplace(text!, originals[0], originals[1])) return text
    Logger.warn(TAG, 'A published text does not fit in its place', text!.slice(0, 100))
    return undefined
  }
  if (kind === 'list' && !own) return undefined // it might become a list with holes
  const branch = (kind === 'list' ? [] : {}) as Branch
  for (const [key, value] of Object.entries(published)) {
    // Names such as "__proto__" belong to every object.
    if (key in Object.prototype) continue
    const text = fittingTexts(value, (own as Branch)?.[key], (english as Branch)?.[key])
    if (text !== undefined) branch[key] = text
  }
  return branch
}

/** The table with fitting texts in their places. It keeps its shape. */
export function withTexts<Node>(table: Node, fitting: unknown): Node {
  if (typeof fitting !== 'object') return (fitting ?? table) as Node
  const branch = Object.assign(Array.isArray(fitting) ? [] : {}, table) as Branch
  for (const [key, text] of Object.entries(fitting as Branch)) {
    branch[key] = withTexts(branch[key], text)
  }
  return branch as Node
}
