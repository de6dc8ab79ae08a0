import { CACHES, readAsset, writeFile } from '../disk'
import { expoModule, promised } from '../native'

expoModule(
  'ExpoAsset',
  promised({
    /** On iOS an asset is a file already. On Android it is a resource, which gets copied to one. */
    downloadAsync(uri: string, hash: string, type: string) {
      if (uri.startsWith('file://')) return uri
      const copy = `${CACHES}/ExponentAsset-${hash}.${type}`
      writeFile(copy, readAsset(`raw/${uri}.${type}`))
      return copy
    },
  })
)
