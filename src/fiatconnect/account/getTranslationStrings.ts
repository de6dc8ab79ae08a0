import { FiatAccountType } from 'src/fiatconnect/types'

/** The keys of the texts about linking an account of this type. */
export function getTranslationStrings(fiatAccountType: FiatAccountType) {
  const group = fiatAccountType === FiatAccountType.BankAccount ? 'bankAccount' : 'mobileMoney'
  return {
    bodyTitle: `fiatConnectLinkAccountScreen.${group}.bodyTitle`,
    description: `fiatConnectLinkAccountScreen.${group}.description`,
    header: `fiatConnectLinkAccountScreen.${group}.header`,
  } as const
}
