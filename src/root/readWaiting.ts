import { startsWithoutWaiting } from 'src/app/failedStarts'
import type { PersistedState } from 'src/store/migrations/createMigrate'
import { Logger } from 'src/utils/Logger'

type Question = { id: number; topic: string; params: { pairingTopic: string } } | null

/** Those that the wallet would take today: earlier versions took any. */
async function soundQuestions(kind: 'proposal' | 'request', questions: Question[] = []) {
  if (questions.length === 0) return []
  const { refusalOf } = await import('src/walletConnect/schemas')
  return questions.filter((question) => {
    if (!question?.params) return false
    const { id, params } = question
    const topic = kind === 'proposal' ? params.pairingTopic : question.topic
    return !refusalOf({ kind, id, topic, params })
  })
}

/**
 * The stored state without what came from outside, waits, and would do harm: dapps' questions that aren't sound,
 * and after starts that ended in an error all questions and links.
 */
export async function readWaiting(
  state: PersistedState | undefined
): Promise<PersistedState | undefined> {
  if (!state) return state
  let [pendingActions, pendingSessions]: Question[][] = [[], []]
  const isLeftAside = await startsWithoutWaiting()
  if (!isLeftAside) {
    const { walletConnect } = state
    try {
      pendingActions = await soundQuestions('request', walletConnect?.pendingActions)
      pendingSessions = await soundQuestions('proposal', walletConnect?.pendingSessions)
    } catch (error) {
      Logger.warn('root/readWaiting', "Could not read the dapps' questions", error)
    }
  }
  return {
    ...state,
    walletConnect: { ...state.walletConnect, pendingActions, pendingSessions },
    ...(isLeftAside && { app: { ...state.app, pendingDeepLinks: [] } }),
  }
}
