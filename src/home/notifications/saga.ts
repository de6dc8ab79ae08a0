import { buffers, eventChannel } from 'redux-saga'
import { notificationsChannel } from 'src/firebase/database'
import { cleverTapInboxMessagesReceived, updateNotifications } from 'src/home/actions'
import { parseCleverTapMessages, parseRemoteNotifications } from 'src/home/notifications/parse'
import type { CleverTapInboxMessage } from 'src/home/types'
import { inbox } from 'src/platform/inbox'
import { getFeatureGate } from 'src/statsig'
import { StatsigFeatureGates } from 'src/statsig/types'
import { Logger } from 'src/utils/Logger'
import { call, put, take } from 'typed-redux-saga'

const TAG = 'home/saga'

export function* fetchNotifications() {
  const channel = yield* call(notificationsChannel)
  if (!channel) return
  try {
    while (true) {
      const value = yield* take(channel)
      try {
        yield* put(updateNotifications(parseRemoteNotifications(value)))
      } catch (error) {
        Logger.error(`${TAG}@fetchNotifications`, 'Failed to update notifications', error)
      }
    }
  } finally {
    channel.close()
  }
}

const isInboxOn = () => getFeatureGate(StatsigFeatureGates.CLEVERTAP_INBOX)

const cleverTapInboxMessagesChannel = () =>
  eventChannel<CleverTapInboxMessage[]>((emit) => {
    const emitMessages = () => {
      if (!isInboxOn()) return
      inbox.readAll().then(
        (rawMessages) => emit(parseCleverTapMessages(rawMessages)),
        (error) => Logger.error('CleverTapInbox', 'Failed to get CleverTap Inbox messages', error)
      )
    }
    return inbox.follow(emitMessages)
  }, buffers.sliding(1))

export function* fetchCleverTapInboxMessages() {
  if (!isInboxOn()) return
  const channel = yield* call(cleverTapInboxMessagesChannel)
  try {
    while (true) yield* put(cleverTapInboxMessagesReceived(yield* take(channel)))
  } catch (error) {
    const tag = `${TAG}@updateCleverTapInboxMessages`
    Logger.error(tag, 'Failed to update CleverTap Inbox messages', error)
  } finally {
    channel.close()
  }
}
