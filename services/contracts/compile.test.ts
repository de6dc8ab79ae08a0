/** @jest-environment node */
import code from './artifacts/code.json'
import { compile } from './compile'

test('the committed code is what the sources compile to', () => {
  expect(compile()).toEqual(code)
})
