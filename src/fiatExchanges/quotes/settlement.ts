import { PaymentMethod } from 'src/fiatExchanges/types'
import { Logger } from 'src/utils/Logger'

// In seconds.
const HOUR = 3600
const DAY = 24 * HOUR

export enum SettlementTime {
  LESS_THAN_ONE_HOUR = 'LESS_THAN_ONE_HOUR',
  LESS_THAN_X_HOURS = 'LESS_THAN_X_HOURS',
  X_TO_Y_HOURS = 'X_TO_Y_HOURS',
  LESS_THAN_X_DAYS = 'LESS_THAN_X_DAYS',
  X_TO_Y_DAYS = 'X_TO_Y_DAYS',
}

/** How long a transfer takes. The bounds count hours or days, as the kind says. */
export interface SettlementEstimation {
  settlementTime: SettlementTime
  lowerBound?: number
  upperBound?: number
}

export const DEFAULT_BANK_SETTLEMENT_ESTIMATION: SettlementEstimation = {
  settlementTime: SettlementTime.X_TO_Y_DAYS,
  lowerBound: 1,
  upperBound: 3,
}
export const DEFAULT_MOBILE_MONEY_SETTLEMENT_ESTIMATION: SettlementEstimation = {
  settlementTime: SettlementTime.LESS_THAN_X_HOURS,
  upperBound: 24,
}
export const DEFAULT_CARD_SETTLEMENT_ESTIMATION: SettlementEstimation = {
  settlementTime: SettlementTime.LESS_THAN_ONE_HOUR,
}
export const DEFAULT_AIRTIME_SETTLEMENT_ESTIMATION: SettlementEstimation = {
  settlementTime: SettlementTime.X_TO_Y_DAYS,
  lowerBound: 0,
  upperBound: 2,
}

export const defaultEstimations: Record<PaymentMethod, SettlementEstimation> = {
  [PaymentMethod.Bank]: DEFAULT_BANK_SETTLEMENT_ESTIMATION,
  [PaymentMethod.Card]: DEFAULT_CARD_SETTLEMENT_ESTIMATION,
  [PaymentMethod.Coinbase]: DEFAULT_CARD_SETTLEMENT_ESTIMATION,
  [PaymentMethod.MobileMoney]: DEFAULT_MOBILE_MONEY_SETTLEMENT_ESTIMATION,
  [PaymentMethod.FiatConnectMobileMoney]: DEFAULT_MOBILE_MONEY_SETTLEMENT_ESTIMATION,
  [PaymentMethod.Airtime]: DEFAULT_AIRTIME_SETTLEMENT_ESTIMATION,
}

/** The key of the text that tells an estimation, and the values of its placeholders. */
export function getSettlementTimeString<Key extends string>(
  { settlementTime, ...bounds }: SettlementEstimation,
  texts: Record<SettlementTime, Key>
): { timeString?: Key; lowerBound?: number; upperBound?: number } {
  if (settlementTime in texts) return { timeString: texts[settlementTime], ...bounds }
  Logger.warn(
    'fiatExchanges/quotes/utils',
    'Unexpected settlement time value in settlement estimation'
  )
  return {}
}

/** Tells a provider's bounds, given in seconds, in whole hours or days; nothing when they make no sense. */
export function estimateFromBounds(lower: number, upper: number): SettlementEstimation | undefined {
  if (!(lower >= 0 && upper > 0 && lower <= upper)) return undefined
  if (upper <= HOUR) return { settlementTime: SettlementTime.LESS_THAN_ONE_HOUR }
  const [unit, bound, range] =
    upper <= DAY
      ? [HOUR, SettlementTime.LESS_THAN_X_HOURS, SettlementTime.X_TO_Y_HOURS]
      : [DAY, SettlementTime.LESS_THAN_X_DAYS, SettlementTime.X_TO_Y_DAYS]
  const lowerBound = Math.ceil(lower / unit)
  const upperBound = Math.ceil(upper / unit)
  return lowerBound === 0 || lowerBound === upperBound
    ? { settlementTime: bound, upperBound }
    : { settlementTime: range, lowerBound, upperBound }
}
