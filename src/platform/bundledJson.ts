import { Asset } from 'expo-asset'
import { files } from 'src/platform/files'

/** The content of an imported JSON file. Of a large one, phones import only the number of its asset. */
export async function bundledJson<Content extends object>(
  imported: Content | number
): Promise<Content> {
  if (typeof imported !== 'number') return imported
  const { localUri, name } = await Asset.fromModule(imported).downloadAsync()
  const text = localUri && (await files.read(localUri))
  if (!text) throw new Error(`The asset ${name} can't be read`)
  return JSON.parse(text)
}
