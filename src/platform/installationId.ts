import { keyValueStore } from 'src/platform/keyValueStore'
import { randomUUID } from 'src/platform/random'

const KEY = 'installationId'

async function readOrMake() {
  const stored = await keyValueStore.get(KEY)
  if (stored) {
    return stored
  }
  const made = randomUUID()
  await keyValueStore.set(KEY, made)
  return made
}

let id: Promise<string> | undefined

/** Made at the first start after an installation and kept until the app is removed. */
export const installationId = (): Promise<string> => {
  id ??= readOrMake()
  return id
}
