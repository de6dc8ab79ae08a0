import { node, setup } from '../link'
import { constants, emitter, idle, nativeModule, noted, promised } from '../native'
import { emit } from '../runtime'

type Callback = (error: unknown, result?: unknown) => void

nativeModule('CleverTapReact', {
  ...emitter,
  ...constants({}),
  ...idle('setLibrary', 'onEventListenerAdded', 'onUserLogin', 'recordEvent', 'recordScreenView'),
  ...idle('pushInboxNotificationViewedEventForId', 'markReadInboxMessageForId'),
  ...noted('CleverTap', 'registerForPush', 'setFCMPushTokenAsString', 'createNotificationChannel'),
  ...noted('CleverTap', 'pushInboxNotificationClickedEventForId', 'deleteInboxMessageForId'),
  ...promised({
    getInitialUrl: (answer: Callback) => answer('CleverTap InitialUrl is null'),
    initializeInbox: () => emit('CleverTapInboxDidInitialize', {}),
    async getAllInboxMessages(answer: Callback) {
      const reply = await node.fetch(`${setup.settings.LOCAL_PAGES_ORIGIN}/inbox`)
      answer(null, JSON.parse(await reply.text()))
    },
  }),
})
