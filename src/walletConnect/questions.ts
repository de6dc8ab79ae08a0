import type {
  WalletConnectSessionProposal,
  WalletConnectSessionRequest,
} from 'src/platform/walletConnect'

/** What a dapp asks, and the user answers on the sheet. */
export type Question = WalletConnectSessionProposal | WalletConnectSessionRequest

/** Two dapps may give their requests the same id. */
export const requestKey = ({ topic, id }: { topic: string; id: number }) => `${topic}/${id}`
export const topicOf = (key: string) => key.split('/')[0]!

/** In seconds. What is allowed in the last moment would be carried out after the dapp has given it up. */
const TIME_TO_ANSWER = 10

/** What a transaction calls. Dapps give it by either name, or by both; two that differ can't both be meant. */
export const callsOf = ({ data, input }: Record<string, unknown>) =>
  [...new Set([data, input].map((call) => `${call ?? ''}`.toLowerCase()))].filter(
    (call) => call && call !== '0x'
  )

/** What is paid to whom. The same payment that is asked for again may name another fee or nonce. */
export function paymentOf({ topic, params: { chainId, request } }: WalletConnectSessionRequest) {
  const transaction = (request.params?.[0] ?? {}) as Record<string, unknown>
  const { to, value } = transaction
  return JSON.stringify([topic, chainId, to, value, callsOf(transaction)])
}

/** Whether the dapp has given it up, and may have asked anew. */
export const isExpired = (question: Question, now = Date.now() / 1000) =>
  'topic' in question
    ? now >= (question.params.request.expiryTimestamp ?? Infinity) - TIME_TO_ANSWER
    : now >= question.params.expiryTimestamp
