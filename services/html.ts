/*
 * Builds the HTML pages of the local services from template strings. The `html` tag passes each
 * inserted value through `written`, which escapes it unless it is an `Html` object, so fragments
 * can be nested without being escaped twice. `page` wraps a finished body in a `Reply`.
 */
import { Reply } from './http'

export class Html {
  constructor(readonly text: string) {}
}

/**
 * Lists are written item by item, so plain strings in them are escaped too: "<b>" becomes
 * "&#60;b&#62;". 0 is shown as "0", while `false`, `null` and `undefined` leave nothing; `html`
 * relies on that after its last part, which has no value.
 */
function written(value: unknown): string {
  if (value instanceof Html) return value.text
  if (Array.isArray(value)) return value.map(written).join('')
  if (value === undefined || value === null || value === false) return ''
  return String(value).replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)
}

/** Markup whose values are shown as text, unless they are markup themselves. Lists are joined. */
export const html = (parts: TemplateStringsArray, ...values: unknown[]) =>
  new Html(parts.map((part, index) => part + written(values[index])).join(''))

/**
 * Made with `html` because a plain string would be escaped when `page` inserts it.
 */
const style = html`<style>
  body { font: 16px/1.5 system-ui, sans-serif; color: #2e3338; margin: 2em auto; max-width: 44em; padding: 0 1em }
  h1 { line-height: 1.2 }
  h2 { font-size: 1.2em; border-top: 1px solid #ddd; margin-top: 1.5em; padding-top: 1em }
  form { display: flex; flex-wrap: wrap; gap: .75em; align-items: end; margin: 1em 0 }
  label { display: grid; font-size: .875em; max-width: 100% }
  input, select, button { font: inherit; font-size: 1rem; height: 2.5em; padding: 0 .6em; box-sizing: border-box; max-width: 100%; min-width: 0 }
  output { flex-basis: 100% }
  code { overflow-wrap: anywhere; user-select: all }
  th, td { text-align: left; vertical-align: top; padding: .2em 1em .2em 0 }
</style>`

/** A whole plain page. */
export const page = (title: string, body: Html) =>
  new Reply(
    200,
    html`<!doctype html><html lang="en"><meta name="viewport" content="width=device-width"><link rel="icon" href="data:,"><title>${title}</title>${style}<body><h1>${title}</h1>${body}`
      .text,
    { 'content-type': 'text/html; charset=utf-8' }
  )
