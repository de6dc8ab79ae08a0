import { cuttingGap } from 'src/components/useCuttingGap'

const actions = [84, 84, 84, 84, 84]

test.each([
  ['a row that is cut well stays as it is', actions, 344, 16],
  ['the next item moves in from behind the edge', actions, 304, 10],
  ['an item that just fits moves over the edge', actions, 384, 22],
  ['an item that is hardly cut moves out', actions, 374, 18],
  ['a row that fits stays as it is', actions, 484, 16],
  ['without any items', [], 304, 16],
])('%s', (_, widths, room, expected) => {
  expect(cuttingGap(widths, room, 16)).toBe(expected)
})
