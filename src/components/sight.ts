import { useLayoutEffect, useState } from 'react'
import { READING_TIME } from 'src/components/readingTime'
import { leavePage, onReturn } from 'src/platform/onReturn'

const questions = new Set<() => void>()

/** For whatever opens over the screen or goes from there: what shows now has to be read first. */
export function cameIntoSight() {
  for (const startAnew of questions) startAnew()
}

onReturn(cameIntoSight)

/** Whether the user can't have read yet what is asked. Another `question` has to be read anew. */
export function useUnread(question?: unknown): boolean {
  const [isUnread, setIsUnread] = useState(true)
  useLayoutEffect(leavePage, [])
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useLayoutEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const startAnew = () => {
      setIsUnread(true)
      clearTimeout(timer)
      timer = setTimeout(() => setIsUnread(false), READING_TIME)
    }
    startAnew()
    questions.add(startAnew)
    return () => {
      questions.delete(startAnew)
      clearTimeout(timer)
    }
  }, [question])
  return isUnread
}
