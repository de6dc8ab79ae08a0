/*
 * Checks the format of aes.ts against the openssl command in both directions, so the command has
 * to be installed where the tests run.
 */
import { execFileSync } from 'node:child_process'
import { aesDecrypt, aesEncrypt } from 'src/storage/aes'

const openssl = (mode: '-e' | '-d', input: string, password: string) =>
  execFileSync(
    'openssl',
    ['enc', mode, '-aes-256-cbc', '-md', 'md5', '-a', '-A', '-pass', `pass:${password}`],
    { input, stdio: ['pipe', 'pipe', 'ignore'] }
  ).toString()

test.each([
  ['a recovery phrase', 'legal winner thank year wave sausage worth useful legal winner yellow'],
  ['a whole number of blocks', '0123456789abcdef'],
  ['no text at all', ''],
  ['other letters', 'área ñandú 幣 🗝'],
])('the openssl command reads %s, and the app reads what that writes', (_, text) => {
  const password = 'f00dpássword123456'
  expect(openssl('-d', aesEncrypt(text, password), password)).toBe(text)
  expect(aesDecrypt(openssl('-e', text, password), password)).toBe(text)
})

test('the same text never looks the same twice', () => {
  expect(aesEncrypt('text', 'password')).not.toBe(aesEncrypt('text', 'password'))
})

test('no wrong password gives a text, also where the padding happens to be right', () => {
  const encrypted = aesEncrypt('a'.repeat(66), 'password')
  // 66 letters are padded to 80 bytes. At one in 256, about eight of the 2000 wrong passwords get
  // past the padding check, and it is the search for U+FFFD in aesDecrypt that has to stop those.
  for (let attempt = 0; attempt < 2000; attempt++) {
    expect(() => aesDecrypt(encrypted, `password${attempt}`)).toThrow()
  }
})
