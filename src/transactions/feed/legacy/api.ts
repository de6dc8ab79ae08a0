import { graphql } from 'src/api/graphql'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { feedPageOf } from 'src/transactions/feed/schemas'
import type { FeedPage } from 'src/transactions/feed/types'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'
import * as v from 'valibot'

const TAG = 'transactions/feed/queryHelper'

const AMOUNT = '{ value tokenAddress tokenId localAmount { value currencyCode exchangeRate } }'
const FEES = `fees { type amount ${AMOUNT} }`
const IN_OUT = `inAmount ${AMOUNT} outAmount ${AMOUNT}`
const EARN = 'type transactionHash status providerId timestamp block'

export const TRANSACTIONS_QUERY = `
query UserTransactions($address: Address!, $localCurrencyCode: String, $afterCursor: String, $networkId: NetworkId!) {
  tokenTransactionsV3(address: $address, localCurrencyCode: $localCurrencyCode, afterCursor: $afterCursor, networkId: $networkId) {
    pageInfo { startCursor endCursor hasNextPage hasPreviousPage }
    transactions {
      ...TokenTransferItemV3 ...NftTransferItemV3 ...TokenExchangeItemV3
      ...EarnDepositItem ...EarnSwapDepositItem ...EarnWithdrawItem ...EarnClaimRewardItem
      ...TokenApprovalItem ...CrossChainTokenExchangeItem
    }
  }
}
fragment TokenTransferItemV3 on TokenTransferV3 {
  type transactionHash timestamp status block address metadata { title subtitle image } amount ${AMOUNT} ${FEES}
}
fragment NftTransferItemV3 on NftTransferV3 {
  type transactionHash status timestamp block
  nfts {
    tokenId contractAddress tokenUri ownerAddress
    metadata { name description image id dna date attributes { trait_type value } }
    media { raw gateway }
  }
}
fragment TokenExchangeItemV3 on TokenExchangeV3 {
  type transactionHash status timestamp block metadata { title subtitle } ${IN_OUT} ${FEES}
}
fragment CrossChainTokenExchangeItem on CrossChainTokenExchange {
  type transactionHash status timestamp block outAmount ${AMOUNT} inAmount ${AMOUNT} ${FEES}
}
fragment EarnSwapDepositItem on EarnSwapDeposit {
  type transactionHash status timestamp block swap { ${IN_OUT} } deposit { ${IN_OUT} providerId } ${FEES}
}
fragment EarnDepositItem on EarnDeposit { ${EARN} ${IN_OUT} ${FEES} }
fragment EarnWithdrawItem on EarnWithdraw { ${EARN} ${IN_OUT} ${FEES} }
fragment EarnClaimRewardItem on EarnClaimReward { ${EARN} amount ${AMOUNT} ${FEES} }
fragment TokenApprovalItem on TokenApproval {
  type timestamp block transactionHash status tokenId approvedAmount ${FEES}
}`

interface Question {
  address: string
  localCurrencyCode: LocalCurrencyCode
  networkId: NetworkId
  afterCursor?: string
}

/** One page of one network. */
export async function queryChainTransactionsFeed(question: Question): Promise<FeedPage> {
  Logger.info(TAG, 'Request to fetch transactions with params:', question)
  const { address, networkId } = question
  const { tokenTransactionsV3 } = await graphql(TRANSACTIONS_QUERY, {
    variables: {
      ...question,
      address: address.toLowerCase(),
      networkId: networkId.replace(/-/g, '_'),
    },
    reply: v.object({ tokenTransactionsV3: v.nullable(feedPageOf(networkId)) }),
  })
  return tokenTransactionsV3 ?? { transactions: [] }
}
