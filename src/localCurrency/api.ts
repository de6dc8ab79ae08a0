import { graphql } from 'src/api/graphql'
import { amount } from 'src/api/schemas'
import type { LocalCurrencyCode } from 'src/localCurrency/consts'
import { gql } from 'src/utils/text'
import * as v from 'valibot'

const exchangeRateQuery = gql`
  query ExchangeRate($currencyCode: String!, $sourceCurrencyCode: String) {
    currencyConversion(currencyCode: $currencyCode, sourceCurrencyCode: $sourceCurrencyCode) {
      rate
    }
  }
`

const conversion = v.object({ rate: v.pipe(amount, v.notValue('0')) })

export async function requestExchangeRate(
  sourceCurrencyCode: LocalCurrencyCode,
  currencyCode: LocalCurrencyCode,
  signal?: AbortSignal
): Promise<string> {
  const { currencyConversion } = await graphql(exchangeRateQuery, {
    variables: { currencyCode, sourceCurrencyCode },
    signal,
    reply: v.object({ currencyConversion: conversion }),
    failure: ({ status, statusText }) => `Failed to fetch exchange rate: ${status} ${statusText}`,
  })
  return currencyConversion.rate
}
