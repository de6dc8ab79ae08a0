import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { FiatExchangeEvents } from 'src/analytics/Events'
import { getFiatConnectClient } from 'src/fiatconnect/clients'
import { TAG } from 'src/fiatconnect/consts'
import type { FiatConnectClientError } from 'src/fiatconnect/errors'
import type { TransferRequest } from 'src/fiatconnect/types'
import { CICOFlow } from 'src/fiatExchanges/types'
import { Logger } from 'src/utils/Logger'

export const clientOf = ({ provider }: Pick<TransferRequest, 'provider'>) =>
  getFiatConnectClient(provider.id, provider.baseUrl, provider.apiKey)

/** Asks the provider once. */
export async function startTransfer(flow: CICOFlow, request: TransferRequest) {
  const operation = flow === CICOFlow.CashIn ? 'transferIn' : 'transferOut'
  const { idempotencyKey, fiatAccountId, quote, provider } = request
  Logger.info(TAG, `Starting ${operation} ..`)
  const client = await clientOf(request)
  try {
    const data = { quoteId: quote.quoteId, fiatAccountId }
    const reply = await client[operation]({ idempotencyKey, data })
    Logger.info(TAG, `${operation} succeeded`, reply)
    return reply
  } catch (error) {
    const { fiatConnectError, message } = error as FiatConnectClientError
    AppAnalytics.track(FiatExchangeEvents.cico_fc_transfer_api_error, {
      flow,
      fiatConnectError,
      error: message,
      provider: provider.id,
    })
    throw error
  }
}
