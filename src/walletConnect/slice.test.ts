import type { UnknownAction } from '@reduxjs/toolkit'
import {
  acceptRequest,
  closeSession,
  denySession,
  removeExpiredSessions,
  sessionDeleted,
} from 'src/walletConnect/actions'
import { Reasons } from 'src/walletConnect/consts'
import { reducer, type State } from 'src/walletConnect/slice'

const state = {
  sessions: [
    { topic: 'a', expiry: 100 },
    { topic: 'b', expiry: 101 },
  ],
  pendingActions: [
    { topic: 'a', id: 1 },
    { topic: 'b', id: 1 },
    { topic: 'b', id: 2 },
    { topic: 'lost', id: 3 },
  ],
  pendingSessions: [
    { id: 7, params: { expiryTimestamp: 100 } },
    { id: 8, params: { expiryTimestamp: 101 } },
  ],
} as State

test.each<[string, UnknownAction, string]>([
  ['an answer', acceptRequest(state.pendingActions[1]!), 'a b | a1 b2 lost3 | 7 8'],
  [
    'a refused proposal',
    denySession(state.pendingSessions[0]!, Reasons.USER_REJECTED),
    'a b | a1 b1 b2 lost3 | 8',
  ],
  ['disconnecting', closeSession(state.sessions[1]!), 'a | a1 lost3 | 7 8'],
  ['a dapp that left', sessionDeleted({ id: 1, topic: 'a' }), 'b | b1 b2 lost3 | 7 8'],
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
