/** @jest-environment node */
import fs from 'node:fs'
import { ARTIFACTS, compile } from './compile'

// Whole maps are compared, so a missing or leftover artifact fails just like an outdated one.
test('the committed code is what the sources compile to', () => {
  const files = fs.readdirSync(ARTIFACTS).map((file) => [file, require(`${ARTIFACTS}/${file}`)])
  expect(compile()).toEqual(Object.fromEntries(files))
})
