/*
 * Runs the walletConnect reducer over one small state and checks what stays in its lists. The
 * first table covers the pending lists and the sessions; the tests after it cover the stored
 * answers, which decide what a dapp hears when it repeats a request. Longer stories are told by
 * reducing a list of actions in order, each starting from the same untouched state.
 */
import type { UnknownAction } from '@reduxjs/toolkit'
import { transactionSettled, transactionSigned, transactionWithdrawn } from 'src/transactions/slice'
import {
  acceptRequest,
  closeSession,
  denyRequest,
  denySession,
  removeExpiredSessions,
  requestAnswered,
  sessionDeleted,
} from 'src/walletConnect/actions'
import { Reasons, RequestErrors } from 'src/walletConnect/consts'
import { reducer, type State } from 'src/walletConnect/slice'

/**
 * Id 1 occurs under both topics, so matching by id alone would remove too much. "lost" has no
 * session, and the expiries 100 and 101 lie on either side of the purge at 100. The state has no
 * unheardPayments: the requests name no method, so acceptRequest doesn't touch that list.
 */
const state = {
  sessions: [
    { topic: 'a', expiry: 100 },
    { topic: 'b', expiry: 101 },
  ],
  pendingActions: [
    { topic: 'a', id: 1, params: { request: { expiryTimestamp: 200 } } },
    { topic: 'b', id: 1, params: { request: { expiryTimestamp: 200 } } },
    { topic: 'b', id: 2, params: { request: { expiryTimestamp: 200 } } },
    { topic: 'b', id: 4, params: { request: { expiryTimestamp: 100 } } },
    { topic: 'lost', id: 3, params: { request: { expiryTimestamp: 200 } } },
  ],
  pendingSessions: [
    { id: 7, params: { expiryTimestamp: 100 } },
    { id: 8, params: { expiryTimestamp: 101 } },
  ],
  answers: [{ key: 'b/1', answer: { result: 'before' } }],
} as Partial<State> as State

// The last column reads "sessions | requests as topic and id | proposals". At 100 the purge drops
// session a, whose expiry must be greater than 100, and a1 with it; b4 and proposal 7 have
// expired, and lost3 goes for want of a session. The other actions leave lost3 alone, as they
// don't compare requests with sessions.
test.each<[string, UnknownAction, string]>([
  ['an answer', acceptRequest(state.pendingActions[1]!), 'a b | a1 b2 b4 lost3 | 7 8'],
  [
    'a refused proposal',
    denySession(state.pendingSessions[0]!, Reasons.USER_REJECTED),
    'a b | a1 b1 b2 b4 lost3 | 8',
  ],
  ['disconnecting', closeSession(state.sessions[1]!), 'a | a1 lost3 | 7 8'],
  ['a dapp that left', sessionDeleted({ id: 1, topic: 'a' }), 'b | b1 b2 b4 lost3 | 7 8'],
  ['the purge', removeExpiredSessions(100), 'b | b1 b2 | 8'],
])('what is left after %s', (_, action, left) => {
  const { sessions, pendingActions, pendingSessions } = reducer(state, action)
  const lists = [
    sessions.map(({ topic }) => topic),
    pendingActions.map(({ topic, id }) => topic + id),
    pendingSessions.map(({ id }) => id),
  ]
  expect(lists.map((list) => list.join(' ')).join(' | ')).toBe(left)
})

const payment = { requestKey: 'a/1', hash: '0x1', rivals: [] } as never

test('a dapp that had 50 payments made at once can hear of each again', () => {
  const requestKeys = Array.from({ length: 50 }, (_, id) => `a/${id}`)
  const { answers } = requestKeys
    .map((requestKey) => transactionSigned({ ...(payment as object), requestKey } as never))
    .reduce(reducer, state)
  expect(answers.map(({ key }) => key)).toEqual(expect.arrayContaining(requestKeys))
})

test('no dapp makes the wallet forget what another one has heard', () => {
  // The 200 requests all belong to topic b, and the limit of 100 answers counts by topic. So b
  // keeps its newest 100 and a/1 stays, which makes 101. With one limit for the whole list, a/1
  // would have been pushed out.
  const flood = Array.from({ length: 200 }, (_, id) => ({ ...state.pendingActions[1]!, id }))
  const { answers } = flood
    .map((request) => requestAnswered(request, { error: RequestErrors.UNSUPPORTED_ACCOUNTS }))
    .reduce(reducer, reducer(state, transactionSigned(payment)))
  expect(answers.find(({ key }) => key === 'a/1')?.answer).toEqual({ result: '0x1' })
  expect(answers.length).toBeLessThan(200)
})

test('what an ended dapp was told is forgotten', () => {
  // Deleting the session leaves its answers in place; the purge then drops those whose topic has
  // no session. The date 0 keeps session a, so nothing goes because of its age.
  const { answers } = [sessionDeleted({ id: 1, topic: 'b' }), removeExpiredSessions(0)].reduce(
    reducer,
    state
  )
  expect(answers).toEqual([])
})

// An empty object means that no answer is stored, so the user would be asked again. In the last
// row acceptRequest has already taken a/1 off the pending requests; the late refusal finds none
// there and leaves the hash in place.
test.each<[string, UnknownAction[], object]>([
  ['a payment', [transactionSigned(payment)], { result: '0x1' }],
  ['one that no node took', [transactionSigned(payment), transactionWithdrawn('0x1')], {}],
  ['one that reverted', [transactionSigned(payment), transactionSettled('0x1', 'reverted')], {}],
  [
    'a refusal',
    [denyRequest(state.pendingActions[0]!, RequestErrors.USER_REJECTED)],
    { error: RequestErrors.USER_REJECTED },
  ],
  [
    'a sheet that goes after a payment',
    [
      acceptRequest(state.pendingActions[0]!),
      transactionSigned(payment),
      denyRequest(state.pendingActions[0]!, RequestErrors.USER_REJECTED),
    ],
    { result: '0x1' },
  ],
])('what the dapp hears again after %s', (_, actions, answer) => {
  const { answers } = actions.reduce(reducer, state)
  expect(answers.find(({ key }) => key === 'a/1')?.answer ?? {}).toEqual(answer)
  // New answers go in front, and forgetting goes by the hash, so the answer to b/1 must come
  // through unchanged at the end.
  expect(answers.at(-1)).toEqual(state.answers[0])
})
