import { Platform } from 'react-native'
import { checked } from 'src/api/checked'
import {
  anyRecord,
  ifValid,
  longText,
  maybe,
  recordOf,
  shortText,
  webAddress,
} from 'src/api/schemas'
import type { CleverTapInboxMessage, RemoteNotification } from 'src/home/types'
import { Logger } from 'src/utils/Logger'
import * as v from 'valibot'

const TAG = 'CleverTapInbox'

const remoteNotification = v.object({
  content: recordOf(v.object({ body: longText, cta: shortText, dismiss: shortText }), 'texts'),
  iconUrl: ifValid(webAddress),
  priority: ifValid(v.number()),
  showOnHomeScreen: ifValid(v.boolean()),
  ctaUri: longText,
  openExternal: ifValid(v.boolean()),
  minVersion: maybe(shortText),
  maxVersion: maybe(shortText),
  countries: maybe(v.array(shortText)),
  blockedCountries: maybe(v.array(shortText)),
})

/** Leaves out bad notifications. A delivery counts even if none is left: it takes back all earlier ones. */
export function parseRemoteNotifications(value: unknown): Record<string, RemoteNotification> {
  const entries = Object.entries(checked(anyRecord, value, 'notifications'))
  const good = entries.flatMap(([id, entry]): [string, RemoteNotification][] => {
    const { success, output } = v.safeParse(remoteNotification, entry)
    if (!success) Logger.warn('home/notifications', `Dropped the notification ${id}`)
    return success ? [[id, output]] : []
  })
  return Object.fromEntries(good)
}

const filled = v.pipe(longText, v.nonEmpty())
const withText = v.object({ text: filled })

const inboxMessage = v.object({
  id: ifValid(filled),
  _id: ifValid(filled),
  msg: v.object({
    tags: ifValid(v.array(v.string())),
    content: v.tuple([
      v.object({
        title: ifValid(withText),
        message: withText,
        icon: ifValid(v.object({ url: filled })),
        action: v.object({
          links: v.tuple([
            v.object({
              text: filled,
              url: v.object({ android: ifValid(withText), ios: ifValid(withText) }),
            }),
          ]),
        }),
      }),
    ]),
  }),
})

function parseMessage(raw: unknown): CleverTapInboxMessage | undefined {
  const result = v.safeParse(inboxMessage, raw)
  if (!result.success) return undefined
  const { id, _id, msg } = result.output
  const [{ title, message, icon, action }] = msg.content
  const [link] = action.links
  const messageId = id ?? _id
  // Messages have no link of their own for the browser.
  const ctaUrl = link.url[Platform.OS === 'ios' ? 'ios' : 'android']?.text
  if (!messageId || !ctaUrl) return undefined

  const priorityTag = msg.tags?.find((tag) => tag.startsWith('priority:'))
  const priority = Number(priorityTag?.slice('priority:'.length))
  return {
    messageId,
    header: title?.text,
    text: message.text,
    icon: icon && { uri: icon.url },
    ctaText: link.text,
    ctaUrl,
    priority: Number.isNaN(priority) ? undefined : priority,
    openInExternalBrowser: !!msg.tags?.includes('openInExternalBrowser'),
  }
}

export function parseCleverTapMessages(rawMessages: unknown): CleverTapInboxMessage[] {
  if (!Array.isArray(rawMessages)) {
    Logger.error(TAG, 'Unexpected CleverTap Inbox messages format', rawMessages)
    return []
  }
  return rawMessages.flatMap((raw) => {
    const message = parseMessage(raw)
    if (!message) Logger.error(TAG, 'Unexpected CleverTap Inbox message format', raw)
    return message ?? []
  })
}
