import { firstCharacter } from 'src/components/firstCharacter'

test.each([
  ['anna', 'a'],
  [' anna', 'a'],
  ['Özlem', 'Ö'],
  ['O\u0308zlem', 'O\u0308'],
  ['😀 smile', '😀'],
  ['👩‍👩‍👧 Home', '👩‍👩‍👧'],
  ['👍🏽 yes', '👍🏽'],
  ['🇩🇪🇫🇷', '🇩🇪'],
  ['❤️ love', '❤️'],
  ['', ''],
])('%s begins with %s', (text, first) => {
  expect(firstCharacter(text)).toBe(first)
})
