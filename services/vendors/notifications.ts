/*
 * Offers the app two kinds of messages: a fixed inbox that is the same at each request, and cards
 * that a test or a person adds while the app runs. A card is written through the database service,
 * which passes it on to the readers that follow its event stream.
 */
import { randomUUID } from 'node:crypto'
import { html } from '../html'
import type { Service, World } from '../service'
import { firebaseService } from './firebase'

/**
 * Shared by the inbox message and the cards, so both lead to the same screen.
 */
const ctaUri = 'zentavo://wallet/openScreen?screen=Support'

const inbox = [
  {
    id: 'welcome',
    msg: {
      tags: ['priority:50'],
      content: [
        {
          title: { text: 'Welcome' },
          message: { text: 'Questions about your new wallet? We are glad to help.' },
          action: {
            links: [{ text: 'Ask us', url: { android: { text: ctaUri }, ios: { text: ctaUri } } }],
          },
        },
      ],
    },
  },
]

/** What the maker tells everyone: cards in the realtime database, and the engagement inbox. */
export const notificationsService = ({ use }: World): Service => {
  const firebase = use(firebaseService)
  return {
    gates: { clevertap_inbox: true },
    routes: {
      'GET /inbox': () => inbox,
      'POST /test/notifications': ({ json }) => {
        // A new id for each card puts it beside the earlier ones; a repeated id would replace a
        // card.
        const id = randomUUID()
        firebase.write(`notificationsV2/${id}`, {
          content: {
            en: { body: json<{ body: string }>().body, cta: 'Ask us', dismiss: 'Not now' },
          },
          ctaUri,
          showOnHomeScreen: true,
        })
        // The id is the card's key under notificationsV2, by which a caller can find it again.
        return { id, message: 'It shows on the home tab.' }
      },
    },
    section: {
      title: 'Notifications',
      body: () =>
        html`<form action="/test/notifications"><label>Text <input name="body" value="Good news for everyone!" required></label><button>Notify</button></form>`,
    },
  }
}
