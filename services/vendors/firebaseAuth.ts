/*
 * Signs up users with a random id and renews their tokens by reading that id back out of the
 * refresh token.
 */
import { randomUUID } from 'node:crypto'
import { Refusal } from '../http'
import type { Service } from '../service'

/** Nameless users. Each token names its user, so there is nothing to keep. */
export const firebaseAuth = (): Service => ({
  routes: {
    'POST /firebase/v1/accounts:signUp': () => {
      const id = randomUUID()
      return { localId: id, idToken: `id.${id}`, refreshToken: `refresh.${id}`, expiresIn: '3600' }
    },
    'POST /firebase/v1/token': ({ json }) => {
      const { refresh_token } = json<{ refresh_token?: string }>()
      // "refresh.abc" gives "abc"; a missing token, another prefix or nothing after the dot gives
      // undefined, which is refused below.
      const id = refresh_token?.match(/^refresh\.(.+)/)?.[1]
      if (!id) throw new Refusal(400, 'INVALID_REFRESH_TOKEN')
      return { user_id: id, id_token: `id.${id}`, refresh_token, expires_in: '3600' }
    },
  },
})
