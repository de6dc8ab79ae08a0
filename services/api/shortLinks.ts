import { randomBytes } from 'node:crypto'
import { URL } from 'node:url'
import { Refusal, Reply } from '../http'
import type { Service, World } from '../service'

/** Leads on to what a link of the app carries. */
export const follow = (link: string) => new Reply(302, '', { location: new URL(link).href })

/** Makes invitations short. A browser that opens one is led on; the app asks where it leads. */
export function shortLinksService({ keep }: World): Service {
  const links = keep('shortLinks', new Map<string, string>())
  return {
    routes: {
      'POST /shortLinks': ({ json, origin }) => {
        const { longDynamicLink: long } = json<{ longDynamicLink: string }>()
        const link = URL.canParse(long) && new URL(long).searchParams.get('link')
        if (!link || !URL.canParse(link)) throw new Refusal(400, 'That is no long link.')
        const id =
          [...links].find(([, known]) => known === link)?.[0] ??
          randomBytes(6).toString('base64url')
        links.set(id, link)
        return { shortLink: `${origin}/l/${id}` }
      },
      'GET /l/:id': ({ params, headers }) => {
        const link = links.get(params.id!)
        if (!link) throw new Refusal(404, 'No such link.')
        return headers.accept === 'application/json' ? { link } : follow(link)
      },
    },
  }
}
