/** Where the quiz is. */
export enum Mode {
  Entering,
  Checking,
  Failed,
}

const GROUP_SIZE = 6

/** The phrase's words, shuffled within groups of six: each word stays near its place. */
export function getShuffledWordSet(phrase: string): string[] {
  const words = phrase.split(' ')
  const shuffled: string[] = []
  for (let start = 0; start < words.length; start += GROUP_SIZE) {
    shuffled.push(...inRandomOrder(words.slice(start, start + GROUP_SIZE)))
  }
  return shuffled
}

function inRandomOrder(words: string[]): string[] {
  for (let left = words.length; left > 1; left--) {
    const drawn = Math.floor(Math.random() * left)
    ;[words[left - 1], words[drawn]] = [words[drawn]!, words[left - 1]!]
  }
  return words
}
