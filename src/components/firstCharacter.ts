/**
 * What a reader takes for the first character: an accented letter, a flag or a family of emojis consist of
 * several code points each.
 */
const character = /^(?:\p{RI}{2}|.)(?:[\p{M}\p{EMod}\u{E0020}-\u{E007F}]|\u200D.)*/su

export function firstCharacter(text: string): string {
  return character.exec(text.trimStart())?.[0] ?? ''
}
