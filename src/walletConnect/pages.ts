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
  const { isScam, validation: seen } = proposal.verifyContext?.verified ?? {}
  // A page may hold a link of somebody else's, whom the SDK has seen elsewhere.
  if (!page || seen === 'INVALID') return proposal
  const isTrue = isSameSite(page.host, parseUrl(proposer.metadata.url)?.hostname ?? '')
  const validation = isTrue ? 'VALID' : 'INVALID'
  return {
    ...proposal,
    verifyContext: { verified: { origin: `https://${page.host}`, validation, isScam } },
  }
}
