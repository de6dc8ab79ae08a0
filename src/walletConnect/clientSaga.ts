import { buffers, eventChannel } from 'redux-saga'
import { clearStoredAccount } from 'src/account/actions'
import { startsWithoutWaiting } from 'src/app/failedStarts'
import {
  APP_NAME,
  DEEP_LINK_URL_SCHEME,
  WALLET_CONNECT_PROJECT_ID,
  WALLETCONNECT_CHECKS_ORIGINS,
  WALLETCONNECT_UNIVERSAL_LINK,
} from 'src/config'
import { translator } from 'src/i18n/translator'
import { createWalletConnectClient, type WalletConnectClient } from 'src/platform/walletConnect'
import type { Incoming } from 'src/platform/walletConnectDoor'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { currentState, dispatch } from 'src/store/currentStore'
import { Logger } from 'src/utils/Logger'
import { appendPath } from 'src/utils/text'
import {
  clientInitialised,
  denyRequest,
  removeExpiredSessions,
  sessionDeleted,
  sessionExtended,
  sessionPayload,
  sessionProposal,
} from 'src/walletConnect/actions'
import { clientRef } from 'src/walletConnect/client'
import { Reasons, RequestErrors } from 'src/walletConnect/consts'
import { deliver } from 'src/walletConnect/deliver'
import { isInsistent } from 'src/walletConnect/insistence'
import { requestKey } from 'src/walletConnect/questions'
import { isOpen } from 'src/walletConnect/queueSaga'
import { reportRefusal } from 'src/walletConnect/reportRefusal'
import { refusalOf } from 'src/walletConnect/schemas'
import {
  answerSelector,
  pendingSessionsSelector,
  selectPendingActions,
  sessionsSelector,
} from 'src/walletConnect/selectors'
import { disconnectUnseenSessions } from 'src/walletConnect/sessionSaga'
import { withSoundMetadata } from 'src/walletConnect/withSoundMetadata'
import { networkConfig } from 'src/web3/networkConfig'
import { call, put, select, spawn, take, takeEvery } from 'typed-redux-saga'

const TAG = 'WalletConnect/saga@createWalletConnectChannel'

type News = ReturnType<
  typeof sessionProposal | typeof sessionDeleted | typeof sessionExtended | typeof sessionPayload
>

/** Of a request that doesn't say when it expires, in seconds. */
const REQUEST_LIFE = 300

/**
 * Dapps' SDK may give two requests of one moment the same id, and takes the answer to one for both. So neither is
 * carried out, and the dapp has to ask anew. Once the first one is open, that is no accident any more, and it stays.
 */
function findNamesake({ topic, id, params }: Incoming) {
  const asked = JSON.stringify(params)
  return selectPendingActions(currentState()).find(
    (each) =>
      requestKey(each) === requestKey({ topic, id }) && JSON.stringify(each.params) !== asked
  )
}

async function createClient() {
  Logger.debug(TAG, 'init start')
  const { links } = getDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const client = await createWalletConnectClient({
    refusalOf: (incoming) => {
      const namesake = findNamesake(incoming)
      if (namesake && isOpen(namesake)) return 'unheard'
      if (namesake) {
        dispatch(denyRequest(namesake, RequestErrors.INTERNAL_ERROR))
        return RequestErrors.INTERNAL_ERROR
      }
      return isInsistent(incoming.topic) ? RequestErrors.LIMIT_EXCEEDED : refusalOf(incoming)
    },
    onRefusal: reportRefusal,
    projectId: WALLET_CONNECT_PROJECT_ID,
    relayUrl: networkConfig.walletConnectEndpoint,
    checksOrigins: WALLETCONNECT_CHECKS_ORIGINS,
    metadata: {
      name: APP_NAME,
      description: translator.t('appDescription'),
      url: links.web,
      icons: [appendPath(links.web, 'favicon.ico')],
      redirect: {
        native: `${DEEP_LINK_URL_SCHEME}://wallet/wc`,
        universal: WALLETCONNECT_UNIVERSAL_LINK,
      },
    },
  })
  Logger.debug(TAG, 'init end')
  return client
}

const createWalletConnectChannel = (client: WalletConnectClient) =>
  eventChannel<News>(
    (emit) =>
      client.listen({
        // Copies: the store freezes what it gets, and the SDK goes on using its own.
        onProposal: (proposal) => {
          const { params, ...rest } = copy(proposal)
          const proposer = withSoundMetadata(params.proposer)
          emit(sessionProposal({ ...rest, params: { ...params, proposer } }))
        },
        onDeletion: (session) => emit(sessionDeleted(session)),
        onExtension: ({ topic }) => {
          const session = client.activeSessions()[topic]
          if (session) emit(sessionExtended({ topic, expiry: session.expiry }))
        },
        onRequest: (asked) => {
          const request = copy(asked)
          request.params.request.expiryTimestamp ??= Math.floor(Date.now() / 1000) + REQUEST_LIFE
          emit(sessionPayload(request))
        },
      }),
    buffers.expanding()
  )

const copy = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value))

/** Makes the client, and from then on passes on what it hears. */
export function* runClient() {
  const client = yield* call(createClient)
  clientRef.current = client
  const channel = createWalletConnectChannel(client)
  try {
    // Dapps extend their sessions, also while the app is closed.
    for (const { topic } of yield* select(sessionsSelector)) {
      const session = client.activeSessions()[topic]
      yield* put(
        session
          ? sessionExtended({ topic, expiry: session.expiry })
          : sessionDeleted({ id: 0, topic })
      )
    }
    yield* put(removeExpiredSessions(Date.now() / 1000))
    // After a start the client tells again of what is still unanswered.
    const heard = new Set((yield* select(selectPendingActions)).map(requestKey))
    if (yield* call(startsWithoutWaiting)) {
      for (const request of client.unanswered()) {
        heard.add(requestKey(request))
        const answer = yield* select(answerSelector, request)
        yield* spawn(deliver, request, answer ?? { error: RequestErrors.INTERNAL_ERROR })
      }
    }
    yield* spawn(disconnectUnseenSessions)
    yield* takeEvery(clearStoredAccount, disconnectUnseenSessions)
    yield* put(clientInitialised())

    while (true) {
      const news = yield* take(channel)
      if (yield* call(isNew, news, heard)) yield* put(news)
    }
  } finally {
    channel.close()
    yield* call(() =>
      Promise.allSettled(
        Object.keys(client.activeSessions()).map((topic) =>
          client.disconnect(topic, Reasons.USER_DISCONNECTED)
        )
      )
    )
    clientRef.current = undefined
  }
}

function* isNew(news: News, heard: Set<string>) {
  if (sessionProposal.match(news)) {
    const pending = yield* select(pendingSessionsSelector)
    return !pending.some(({ id }) => id === news.payload.session.id)
  }
  if (!sessionPayload.match(news)) return true

  const { request } = news.payload
  if (heard.has(requestKey(request))) return false
  heard.add(requestKey(request))
  const answer = yield* select(answerSelector, request)
  if (answer) yield* spawn(deliver, request, answer)
  return !answer
}
