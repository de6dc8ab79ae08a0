import { ADJECTIVES, NOUNS } from 'src/account/userNameWords'
import { getDynamicConfigParams } from 'src/statsig'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'

export const chooseRandomWord = (words: readonly string[]): string =>
  words[Math.floor(Math.random() * words.length)]!

/** A list whose words are all blocked can't be chosen from, so then it is taken as it is. */
function allowed(words: readonly string[], blocked: readonly string[]): readonly string[] {
  const kept = words.filter((word) => !blocked.includes(word))
  return kept.length > 0 ? kept : words
}

/** An adjective and a noun, such as "Ample Bolster". */
export function generateRandomUsername(): string {
  const { blockedAdjectives, blockedNouns } = getDynamicConfigParams(
    DynamicConfigs[StatsigDynamicConfigs.USERNAME_BLOCK_LIST]
  )
  return `${chooseRandomWord(allowed(ADJECTIVES, blockedAdjectives))} ${chooseRandomWord(allowed(NOUNS, blockedNouns))}`
}
