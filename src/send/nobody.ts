import { currentState } from 'src/store/currentStore'
import { tokensListSelector } from 'src/tokens/selectors'
import { NetworkId } from 'src/web3/networks'

/** The zero address, those like it that "burn" money, and the one that stands for a network's own coin. */
const WITHOUT_KEY = /^0x(0{36}|e{40})/i

const known = { networkIds: Object.values(NetworkId), includePositionTokens: true }

/** Nobody can spend what is sent there, least of all a token's own contract. */
export const isNobody = (address: string) =>
  WITHOUT_KEY.test(address) ||
  tokensListSelector(currentState(), known).some((token) => token.address === address.toLowerCase())
