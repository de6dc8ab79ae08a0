/*
 * Makes links that carry a private key, and pays out what an escrow holds for that key. A deposit
 * names the key's address as beneficiary. To claim, the key signs who receives the money;
 * `checkedClaim` verifies that before anything goes to the chain, and the service's own account
 * then sends the transaction. The test routes let a friend make links, or leave a deposit in the
 * retired escrow under a wallet's name.
 */
import {
  type Abi,
  type Address,
  encodePacked,
  erc20Abi,
  erc721Abi,
  isAddress,
  isHex,
  keccak256,
  parseUnits,
  verifyMessage,
} from 'viem'
import { generatePrivateKey, privateKeyToAddress } from 'viem/accounts'
import Escrow from '../contracts/artifacts/Escrow.json'
import { transact } from '../contracts/transact'
import { html } from '../html'
import { Refusal } from '../http'
import { sunrise } from '../nfts/collections'
import { nftService } from '../nfts/nftService'
import type { Service, World } from '../service'
import { tokens } from '../tokens'
import { accountService } from './account'

const networkId = 'celo-alfajores'
export const ESCROW: Address = '0xe5c0000000000000000000000000000000000002'
export const RETIRED_ESCROW: Address = '0xe5c0000000000000000000000000000000000001'
/** The service's own account, which pays for the claims. */
const GAS_PAYER: Address = '0xe5c00000000000000000000000000000000000c1'
/** The one who makes the outside world's links. */
const FRIEND: Address = '0xe5c00000000000000000000000000000000000f1'

const abi = Escrow.abi as Abi
const cUSD = tokens.find(({ symbol }) => symbol === 'cUSD')!
/**
 * By asset type, the contract function that claims it. Any other type finds nothing and is
 * refused.
 */
const claims = new Map([
  ['erc20', 'claimERC20'],
  ['erc721', 'claimERC721'],
])

async function checkedClaim(query: URLSearchParams) {
  // Missing fields become empty texts, and a missing signature stays undefined; the checks below
  // refuse both.
  const { index = '', beneficiary = '', signature, sendTo = '' } = Object.fromEntries(query)
  const functionName = claims.get(query.get('assetType') ?? '')
  if (query.get('networkId') !== networkId) throw new Refusal(400, 'No escrow on that network.')
  const areAddresses = isAddress(beneficiary) && isAddress(sendTo)
  // One to nine digits make sure that `BigInt` can read the index. `isAddress` also refuses mixed
  // case with a wrong checksum.
  if (!functionName || !/^\d{1,9}$/.test(index) || !areAddresses || !isHex(signature)) {
    throw new Refusal(400, 'That is no claim.')
  }
  // Packed, the values take 20 + 20 + 32 = 72 bytes. Their order and types must match what the
  // link's key signed, or the hash differs. Since `sendTo` is among them, a signature can't be
  // used for another receiver.
  const raw = keccak256(
    encodePacked(['address', 'address', 'uint256'], [beneficiary, sendTo, BigInt(index)])
  )
  // `raw` has the 32 bytes of the hash signed, not the letters of its hex text.
  const signed = { address: beneficiary, message: { raw }, signature }
  // A signature that can't be parsed throws, and counts as a wrong one.
  if (!(await verifyMessage(signed).catch(() => false))) {
    throw new Refusal(401, "The link's key did not sign this.")
  }
  // The call takes the index first, unlike the signed bytes, where it comes last.
  return { functionName, args: [BigInt(index), beneficiary, signature, sendTo] }
}

/** The escrow that holds the money of links, and the service that pays the gas of a claim. */
export function claimLinksService({ chains, keep, use, appUrl = 'zentavo://wallet' }: World) {
  const chain = chains[networkId]
  const account = use(accountService)
  const friendsLinks = keep('claimLinks', [] as { key: string; holds: string }[])
  // Whoever has the link has the key, and so can sign a claim.
  const linkOf = (key: string) => `${appUrl}/jumpstart/${key}/${networkId}`

  /** Puts cUSD of the faucet into an escrow, in the name of `from`. */
  async function depositTokens(beneficiary: Address, amount: string, from = FRIEND, to = ESCROW) {
    // With 18 decimals, "12.5" becomes 12500000000000000000 units.
    const units = parseUnits(amount, cUSD.decimals)
    const token = cUSD.address!
    // Funds come first, then the approval, then the deposit: the escrow can draw the tokens only
    // when `from` holds them and has allowed it.
    await chain.fund(from, [{ token: cUSD, amount }])
    await transact(chain, {
      from,
      to: token,
      abi: erc20Abi,
      functionName: 'approve',
      args: [to, units],
    })
    const args = [beneficiary, token, units]
    return transact(chain, { from, to, abi, functionName: 'depositERC20', args })
  }

  async function depositNft(beneficiary: Address, origin: string) {
    // An NFT's approval must come from its owner or an operator, so the friend is named here and
    // also sends both calls below.
    const id = await use(nftService).mint(sunrise, FRIEND, origin)
    const from = FRIEND
    const token = sunrise.contractAddress
    await transact(chain, {
      from,
      to: token,
      abi: erc721Abi,
      functionName: 'approve',
      args: [ESCROW, id],
    })
    // The last argument is the token's id, where `depositTokens` passes an amount.
    const args = [beneficiary, token, id]
    return transact(chain, { from, to: ESCROW, abi, functionName: 'depositERC721', args })
  }

  // In wei, the balances of 10n ** 22n are 10,000 whole coins each, from which the gas payer and
  // the friend pay for their transactions.
  const service: Service = {
    contracts: [
      { networkId, address: ESCROW, contract: Escrow },
      { networkId, address: RETIRED_ESCROW, contract: Escrow },
      { networkId, address: GAS_PAYER, balance: 10n ** 22n },
      { networkId, address: FRIEND, balance: 10n ** 22n },
    ],
    gates: { show_jumpstart_send: true },
    configs: {
      wallet_jumpstart_config: {
        jumpstartContracts: {
          [networkId]: {
            contractAddress: ESCROW,
            depositERC20GasEstimate: '220000',
            retiredContractAddresses: [RETIRED_ESCROW],
          },
        },
      },
    },
    routes: {
      'POST /api/walletJumpstart': async ({ query }) => {
        // A refusal here comes before any transaction, so it costs no gas. `claim` brings the
        // function's name and arguments.
        const claim = await checkedClaim(query)
        const receipt = await transact(chain, { from: GAS_PAYER, to: ESCROW, abi, ...claim })
        return { result: { transactionHash: receipt.transactionHash } }
      },
      'POST /test/claimLinks': async ({ json, origin }) => {
        const { amount = '', nft } = json<{ amount?: string; nft?: unknown }>()
        // An amount must fit the pattern; without one there must be an NFT. "12.5" passes, ".5"
        // and "12345678" don't. The form's "None" sends an empty text, which counts as no NFT.
        if (amount ? !/^\d{1,7}(\.\d+)?$/.test(amount) : !nft) {
          throw new Refusal(400, 'A link holds an amount such as 12.5, an NFT, or both.')
        }
        // One new key for each link, which is the beneficiary of both deposits if the link holds
        // both.
        const key = generatePrivateKey()
        // The deposits follow each other, as both send from the friend's account.
        if (amount) await depositTokens(privateKeyToAddress(key), amount)
        if (nft) await depositNft(privateKeyToAddress(key), origin)
        const holds = [amount && `${amount} cUSD`, nft && 'an NFT'].filter(Boolean).join(' and ')
        // Listed only once the deposits are made, the newest first.
        friendsLinks.unshift({ key, holds })
        return { key, link: linkOf(key), message: 'Made. Reload to see it.' }
      },
      'POST /test/retiredDeposit': async ({ json }) => {
        const { address } = json<{ address: string }>()
        if (!isAddress(address)) throw new Refusal(400, 'That is no address.')
        // This key is kept nowhere, so nobody can claim the deposit with a link, and it stays for
        // `address` to take back.
        const nobody = privateKeyToAddress(generatePrivateKey())
        const { transactionHash } = await depositTokens(nobody, '3', address, RETIRED_ESCROW)
        return { transactionHash, message: "It is in the wallet's activity, to be taken back." }
      },
    },
    section: {
      title: 'Live Links',
      body: () => html`
        <form action="/test/claimLinks">
          <label>cUSD <input name="amount" value="5" size="8" inputmode="decimal"></label>
          <label>NFT <select name="nft"><option value="">None</option><option>${sunrise.name}</option></select></label>
          <button>A friend makes a link</button>
        </form>
        <ul>${friendsLinks.map(({ key, holds }) => html`<li><a href="${linkOf(key)}">A link with ${holds}</a></li>`)}</ul>
        <form action="/test/retiredDeposit">
          ${account.addressField()}
          <button>Leave 3 cUSD in the retired escrow</button>
        </form>`,
    },
  }
  // The deposit functions go along for code that obtains this service through `use`.
  return { ...service, depositTokens, depositNft }
}
