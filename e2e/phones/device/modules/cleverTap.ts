import { commands, isAndroid, node, setup } from '../link'
import { constants, emitter, idle, nativeModule, noted, promised } from '../native'
import { emit } from '../runtime'

type Callback = (error: unknown, result?: unknown) => void

const { url, messageLink } = setup

const PUSH_CLICKED = 'CleverTapPushNotificationClicked'
const tellTap = (link: string) => emit(PUSH_CLICKED, { wzrk_pn: 'true', wzrk_dl: link })

/** It keeps the tap that has opened the app until somebody listens. */
function onEventListenerAdded(event: string) {
  if (messageLink && event === PUSH_CLICKED) tellTap(messageLink)
}

/** Taps a message while the app runs. Its link comes as any other, too. */
commands.tapMessage = (link: string) => {
  emit('url', { url: link })
  tellTap(link)
}

nativeModule('CleverTapReact', {
  ...emitter,
  ...constants({}),
  ...idle('setLibrary', 'onUserLogin', 'recordEvent', 'recordScreenView'),
  ...idle('pushInboxNotificationViewedEventForId', 'markReadInboxMessageForId'),
  ...noted('CleverTap', 'registerForPush', 'setFCMPushTokenAsString', 'createNotificationChannel'),
  ...noted('CleverTap', 'pushInboxNotificationClickedEventForId', 'deleteInboxMessageForId'),
  ...promised({
    onEventListenerAdded,
    /** On Android it is whatever link has started the activity, by whomever it was sent. */
    getInitialUrl(answer: Callback) {
      const link = messageLink ?? (isAndroid ? url : undefined)
      if (link) answer(null, link)
      else answer(isAndroid ? 'CleverTap InitialUrl is null' : 'CleverTap initialUrl is nil')
    },
    initializeInbox: () => emit('CleverTapInboxDidInitialize', {}),
    async getAllInboxMessages(answer: Callback) {
      const reply = await node.fetch(`${setup.settings.LOCAL_PAGES_ORIGIN}/inbox`)
      answer(null, JSON.parse(await reply.text()))
    },
  }),
})
