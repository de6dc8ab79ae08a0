import { withoutInvisible } from 'src/utils/text'

const isDigit = (code: number) => /\p{Nd}/u.test(String.fromCodePoint(code))

/** The text with 0 to 9 for the digits of any other script, as Arabic and Persian keyboards type them. */
const latinDigits = (text: string) =>
  text.replace(/(?!\d)\p{Nd}/gu, (digit) => {
    const code = digit.codePointAt(0)!
    // Digits stand in rows from zero to nine, now and then several rows behind each other.
    let zero = code
    while (isDigit(zero - 1)) zero--
    return String((code - zero) % 10)
  })

/** Chinese and Japanese keyboards have signs as wide as their letters. */
const narrow = (sign: string) => String.fromCharCode(sign.charCodeAt(0) - 0xfee0)

/** A number as it was typed or pasted, without the invisible letters that come along from lists and chats. */
export const plainDigits = (text: string) =>
  latinDigits(withoutInvisible(text))
    .replace(/[\uff01-\uff0f]/g, narrow)
    .replace(/[\u060c\u066c]/g, ',') // Arabic's commas, and its decimal mark
    .replace(/[\u066b\u3002]/g, '.')
