import { randomUUID } from 'node:crypto'
import type { Service } from '../service'

/** Firebase answers only installations that have registered. */
export const firebaseInstallations = (): Service => ({
  routes: {
    'POST /firebase/v1/projects/:project/installations': ({ json }) => ({
      fid: json<{ fid: string }>().fid,
      refreshToken: randomUUID(),
      authToken: { token: randomUUID(), expiresIn: '604800s' },
    }),
  },
})
