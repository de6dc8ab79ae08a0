import { OTA_TRANSLATIONS_FILEPATH } from 'src/config'
import type { StringTable } from 'src/i18n/locales'
import { files } from 'src/platform/files'

/** The texts that came over the air, by locale code; none when they can't be read. */
export async function getOtaTranslations(): Promise<Record<string, StringTable>> {
  try {
    return JSON.parse((await files.read(OTA_TRANSLATIONS_FILEPATH)) ?? '{}')
  } catch {
    return {}
  }
}
