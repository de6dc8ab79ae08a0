import { cleverTap } from 'src/platform/cleverTap'

const EVENTS = ['CleverTapInboxDidInitialize', 'CleverTapInboxMessagesDidUpdate']

/** The messages that the engagement service keeps for this user. */
export const inbox = {
  /** Tells when they can first be read, and when they change. Gives the way to stop. */
  follow(onChange: () => void): () => void {
    for (const event of EVENTS) cleverTap?.addListener(event, onChange)
    cleverTap?.initializeInbox()
    return () => {
      for (const event of EVENTS) cleverTap?.removeListener(event)
    }
  },
  readAll: () =>
    new Promise<unknown>((resolve, reject) => {
      if (!cleverTap) return resolve([])
      cleverTap.getAllInboxMessages((error, messages) =>
        error ? reject(error) : resolve(messages)
      )
    }),
  reportViewed(id: string): void {
    cleverTap?.pushInboxNotificationViewedEventForId(id)
    cleverTap?.markReadInboxMessageForId(id)
  },
  reportClicked: (id: string): void => cleverTap?.pushInboxNotificationClickedEventForId(id),
  remove: (id: string): void => cleverTap?.deleteInboxMessageForId(id),
}
