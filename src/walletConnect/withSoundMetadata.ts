import type { DappMetadata } from 'src/platform/walletConnect'
import { withoutTurns } from 'src/utils/text'

const text = (value: unknown) => (typeof value === 'string' ? value : '')

const LONGEST_NAME = 40

/** A long one, or one of many lines, would push the dapp's host and the buttons off the screen. */
function shortName(name: string) {
  const letters = [...withoutTurns(name).replace(/\s+/g, ' ').trim()]
  return letters.length > LONGEST_NAME
    ? `${letters.slice(0, LONGEST_NAME - 1).join('')}…`
    : letters.join('')
}

/** Nobody has checked what a dapp says of itself, and what is stored gets drawn at every start. */
export function withSoundMetadata<Party extends { metadata?: Partial<DappMetadata> }>(
  party: Party
) {
  const { name, description, url, icons } = party.metadata ?? {}
  const metadata: DappMetadata = {
    ...party.metadata,
    name: shortName(text(name)),
    description: text(description),
    url: text(url),
    icons: Array.isArray(icons) && text(icons[0]) ? icons : [],
  }
  return { ...party, metadata }
}
