/**
 * Makes the list of weak PINs that the app refuses when it is told to be strict:
 *
 *     npx tsx scripts/pinBlocklist.ts           writes src/pincode/weakPins.ts
 *     npx tsx scripts/pinBlocklist.ts 141289    tells why a PIN is on the list, or that it isn't
 *
 * People pick PINs by a few habits. Each rule below gives the PINs of one habit and a guess of how
 * many people in a thousand have it. Whoever tries PINs goes for those that most people share, so a
 * PIN is as weak as the people behind it are many: the share of its habit, divided by the PINs that
 * the habit can give, and summed up when several habits lead to it.
 */
import { writeFileSync } from 'node:fs'

/** What the format of the list is made for. */
const LENGTH = 34_757

interface Rule {
  habit: string
  /** People in a thousand. */
  share: number
  /** The PINs and how they compare with each other; 1 unless said otherwise. */
  pins: () => Iterable<string | [pin: string, weight: number]>
}

const digits = [0, 1, 2, 3, 4, 5, 6, 7, 8, 9]
const twoDigits = (value: number) => String(value % 100).padStart(2, '0')

/** Six digits made of up to three free ones: the letters a, b and c of the pattern. */
const pattern = (text: string) =>
  digits.flatMap((a) =>
    digits.flatMap((b) =>
      digits.map((c) => text.replace(/[abc]/g, (letter) => String({ a, b, c }[letter])))
    )
  )

/** Every day of a hundred years. People choose birthdays, so the years around 1985 come first. */
function dates(write: (day: string, month: string, year: number) => string) {
  const pins: [string, number][] = []
  for (let year = 1930; year < 2030; year++) {
    const weight = 1 - Math.abs(year - 1985) / 100
    for (let month = 1; month <= 12; month++) {
      const days = new Date(Date.UTC(year, month, 0)).getUTCDate()
      for (let day = 1; day <= days; day++) {
        pins.push([write(twoDigits(day), twoDigits(month), year), weight])
      }
    }
  }
  return pins
}

/** The keys of the keypad as they lie; each walk goes on to a key that touches the last one's side. */
const keypad = ['123', '456', '789', ' 0 ']
function walks(): string[] {
  const keyAt = (row: number, column: number) => keypad[row]?.[column]?.trim() ?? ''
  const neighbours = new Map<string, string[]>()
  keypad.forEach((keys, row) => {
    ;[...keys].forEach((key, column) => {
      const around = [
        keyAt(row - 1, column),
        keyAt(row + 1, column),
        keyAt(row, column - 1),
        keyAt(row, column + 1),
      ]
      neighbours.set(key, around.filter(Boolean))
    })
  })
  let found = digits.map(String)
  for (let length = 2; length <= 6; length++) {
    found = found.flatMap((walk) => neighbours.get(walk.at(-1)!)!.map((key) => walk + key))
  }
  return found
}

const lines = ['123', '456', '789', '147', '258', '369', '159', '357']
const linesBothWays = lines.flatMap((line) => [line, [...line].reverse().join('')])

const rules: Rule[] = [
  { habit: 'one digit six times', share: 60, pins: () => new Set(pattern('aaaaaa')) },
  {
    habit: 'counting up or down, in steps of any size',
    share: 100,
    pins: () =>
      digits.flatMap((start) =>
        [1, 9, 2, 8, 3, 7, 5, 4, 6].map((step): [string, number] => [
          digits
            .slice(0, 6)
            .map((index) => (start + index * step) % 10)
            .join(''),
          step === 1 || step === 9 ? 10 : 1,
        ])
      ),
  },
  { habit: 'two digits in turn', share: 30, pins: () => new Set(pattern('ababab')) },
  { habit: 'three digits, twice', share: 40, pins: () => new Set(pattern('abcabc')) },
  { habit: 'three digits there and back', share: 15, pins: () => new Set(pattern('abccba')) },
  { habit: 'three pairs', share: 25, pins: () => new Set(pattern('aabbcc')) },
  { habit: 'two triplets', share: 15, pins: () => new Set(pattern('aaabbb')) },
  {
    habit: 'no more than two different digits',
    share: 10,
    pins: () =>
      new Set(
        Array.from({ length: 64 }, (_, mask) =>
          pattern([...'aaaaaa'].map((a, index) => ((mask >> index) & 1 ? 'b' : a)).join(''))
        ).flat()
      ),
  },
  {
    habit: 'two lines of the keypad',
    share: 20,
    pins: () => linesBothWays.flatMap((first) => linesBothWays.map((second) => first + second)),
  },
  { habit: 'a walk over neighbouring keys', share: 15, pins: walks },
  {
    habit: 'a number that everybody knows',
    share: 10,
    pins: () => ['314159', '271828', '141421', '112358', '161803', '299792', '102030', '010203'],
  },
  {
    habit: 'a month and its year',
    share: 15,
    pins: () => new Map(dates((_, month, year) => `${month}${year}`)),
  },
  {
    habit: 'a year and its month',
    share: 5,
    pins: () => new Map(dates((_, month, year) => `${year}${month}`)),
  },
  {
    habit: 'a date: day, month, year',
    share: 110,
    pins: () => dates((day, month, year) => day + month + twoDigits(year)),
  },
  {
    habit: 'a date: month, day, year',
    share: 105,
    pins: () => dates((day, month, year) => month + day + twoDigits(year)),
  },
  {
    habit: 'a date: year, month, day',
    share: 100,
    pins: () => dates((day, month, year) => twoDigits(year) + month + day),
  },
]

/** The weakest PINs, in ascending order, each with the habits that lead to it. */
export function findWeakPins(): Map<string, string[]> {
  const found = new Map<string, { weakness: number; habits: string[] }>()
  for (const { habit, share, pins } of rules) {
    const weighed = [...pins()].map((pin) => (typeof pin === 'string' ? ([pin, 1] as const) : pin))
    const total = weighed.reduce((sum, [, weight]) => sum + weight, 0)
    for (const [pin, weight] of weighed) {
      const entry = found.get(pin) ?? { weakness: 0, habits: [] }
      entry.weakness += (share * weight) / total
      entry.habits.push(habit)
      found.set(pin, entry)
    }
  }
  return new Map(
    [...found]
      .sort(([a, { weakness: x }], [b, { weakness: y }]) => y - x || Number(a) - Number(b))
      .slice(0, LENGTH)
      .sort(([a], [b]) => Number(a) - Number(b))
      .map(([pin, { habits }]) => [pin, habits])
  )
}

/** Three bytes for each PIN read as a number, the most significant first, as Base64. */
export function encodePins(pins: Iterable<string>): string {
  return Buffer.from(
    [...pins].map(Number).flatMap((pin) => [pin >> 16, (pin >> 8) & 255, pin & 255])
  ).toString('base64')
}

if (require.main === module) {
  const weakPins = findWeakPins()
  const asked = process.argv[2]
  if (asked) {
    console.info(weakPins.get(asked)?.join('; ') ?? 'Not on the list')
  } else {
    writeFileSync(
      `${__dirname}/../src/pincode/weakPins.ts`,
      `/** Made by scripts/pinBlocklist.ts, which tells why each PIN is here and how they are written. */\nexport const weakPins =\n  '${encodePins(weakPins.keys())}'\n`
    )
  }
}
