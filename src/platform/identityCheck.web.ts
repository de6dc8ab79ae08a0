import type { Client } from 'persona'
import { LOCAL_PAGES_ORIGIN } from 'src/config'
import type { InquiryResult } from './identityCheck'

/** A frame that can't load says nothing. */
const LOADING_LIMIT = 30_000

/** In the browser Persona lays a frame over the page. A local build has a stand-in for its content. */
export const runInquiry: typeof import('./identityCheck').runInquiry = async (request) => {
  const { templateId, referenceId, environment } = request
  const persona = await import('persona')
  let client: Client | undefined
  let timer: ReturnType<typeof setTimeout> | undefined
  try {
    return await new Promise<InquiryResult>((resolve, reject) => {
      timer = setTimeout(() => reject(new Error('The inquiry did not load')), LOADING_LIMIT)
      client = new persona.Client({
        templateId,
        referenceId,
        environment,
        host: LOCAL_PAGES_ORIGIN && `${new URL(LOCAL_PAGES_ORIGIN).host}/persona`,
        onReady: () => {
          clearTimeout(timer)
          client?.open()
        },
        onComplete: ({ inquiryId, status }) => resolve({ inquiryId, status }),
        onCancel: () => resolve('canceled'),
        onError: ({ message, code }) => reject(new Error(message ?? code)),
      })
    })
  } finally {
    clearTimeout(timer)
    client?.destroy()
  }
}
