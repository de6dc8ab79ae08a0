import type { Service } from '../service'

interface Item {
  type: string
  payload: unknown
}

/** An envelope is a header line, then for each item a header line and its content. */
function readItems(text: string): Item[] {
  const bytes = Buffer.from(text)
  const items: Item[] = []
  const lineEnd = (from: number) => {
    const end = bytes.indexOf('\n', from)
    return end < 0 ? bytes.length : end
  }
  let position = lineEnd(0) + 1
  while (position < bytes.length) {
    const headerEnd = lineEnd(position)
    const header = JSON.parse(bytes.toString('utf8', position, headerEnd) || '{}')
    const start = headerEnd + 1
    const end = header.length === undefined ? lineEnd(start) : start + header.length
    const payload = bytes.toString('utf8', start, end)
    items.push({
      type: header.type,
      payload: /^[{[]/.test(payload) ? JSON.parse(payload) : payload,
    })
    position = end + 1
  }
  return items
}

/** Error reports and traces. Tests read them at /test/errorReports. */
export function sentryService(): Service {
  const items: Item[] = []
  return {
    reset: () => {
      items.length = 0
    },
    routes: {
      'POST /api/:project/envelope': ({ text }) => {
        items.push(...readItems(text))
        return {}
      },
      'GET /test/errorReports': () => items,
    },
  }
}
