import { later } from '../eventLoop'
import { nativeModule } from '../native'
import { kept } from '../storage'

type Done = (errors?: null, result?: unknown) => void

const values = kept<string>('keyValues')

nativeModule('RNCAsyncStorage', {
  multiGet: (keys: string[], done: Done) =>
    later(() =>
      done(
        null,
        keys.map((key) => [key, values[key] ?? null])
      )
    ),
  multiSet(pairs: [string, string][], done: Done) {
    Object.assign(values, Object.fromEntries(pairs))
    later(() => done())
  },
  multiRemove(keys: string[], done: Done) {
    for (const key of keys) delete values[key]
    later(() => done())
  },
  getAllKeys: (done: Done) => later(() => done(null, Object.keys(values))),
})
