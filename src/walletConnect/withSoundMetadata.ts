import type { DappMetadata } from 'src/platform/walletConnect'
import { nameOf } from 'src/utils/text'

const text = (value: unknown) => (typeof value === 'string' ? value : '')

/** Nobody has checked what a dapp says of itself, and what is stored gets drawn at every start. */
export function withSoundMetadata<Party extends { metadata?: Partial<DappMetadata> }>(
  party: Party
) {
  const { name, description, url, icons } = party.metadata ?? {}
  const metadata: DappMetadata = {
    ...party.metadata,
    name: nameOf(text(name)),
    description: text(description),
    url: text(url),
    icons: Array.isArray(icons) && text(icons[0]) ? icons : [],
  }
  return { ...party, metadata }
}
