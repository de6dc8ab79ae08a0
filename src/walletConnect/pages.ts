import type { WalletConnectSessionProposal } from 'src/platform/walletConnect'
import { isSameSite, parseUrl } from 'src/utils/webAddress'

/** The links that pages in the wallet's own web view have followed, with the host of each page. */
const followed: { link: string; host: string }[] = []

export const notePage = (link: string, host: string) =>
  followed.push({ link: decodeURIComponent(link), host })

/** @param mark the link, or the topic in it. */
export const pageThatFollowed = (mark: string) =>
  followed.findLast(({ link }) => link.includes(mark))

/** A dapp says itself what its address is. Of a page in the web view the wallet knows it. */
export function withPageOrigin(
  proposal: WalletConnectSessionProposal
): WalletConnectSessionProposal {
  const { pairingTopic, proposer } = proposal.params
  const page = pageThatFollowed(pairingTopic)
  if (!page || isSameSite(page.host, parseUrl(proposer.metadata.url)?.hostname ?? '')) {
    return proposal
  }
  const verified = { origin: `https://${page.host}`, validation: 'INVALID' } as const
  return { ...proposal, verifyContext: { verified } }
}
