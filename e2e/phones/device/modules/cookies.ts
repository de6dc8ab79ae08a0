import { nativeModule, promised } from '../native'
import { cookieJar } from '../network'

nativeModule(
  'CookieManager',
  promised({
    getCookies: (url: string) =>
      Object.fromEntries([...cookieJar.at(url)].map(([name, value]) => [name, { name, value }])),
  })
)
