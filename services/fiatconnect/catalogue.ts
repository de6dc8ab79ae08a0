/** What a provider offers in a country: one kind of account, described in one way. */
export interface AccountOffer {
  type: 'BankAccount' | 'MobileMoney'
  schema: keyof typeof FIELDS
  allowedValues?: Record<string, string[]>
}

export interface Provider {
  id: string
  name: string
  apiKey?: string
  kycSchema?: string
  /** The part of the user's payment that the provider keeps. */
  feeShare: number
  settlementHours: [from: number, to: number]
  offerIn: (country: string) => AccountOffer | undefined
}

/** What each schema asks for, beside `institutionName`, `accountName` and `fiatAccountType`. */
export const FIELDS = {
  AccountNumber: ['accountNumber', 'country'],
  IBANNumber: ['iban', 'country'],
  IFSCAccount: ['ifsc', 'accountNumber', 'country'],
  MobileMoney: ['operator', 'mobile', 'country'],
  PIXAccount: ['keyType', 'key'],
}

const IBAN_COUNTRIES = 'AT BE CH DE ES FI FR GB GR IE IT NL PL PT TR UA'.split(' ')

function bankSchemaIn(country: string) {
  if (country === 'IN') return 'IFSCAccount'
  if (country === 'BR') return 'PIXAccount'
  return IBAN_COUNTRIES.includes(country) ? 'IBANNumber' : 'AccountNumber'
}

export const providers: Provider[] = [
  {
    id: 'harbor',
    name: 'Harbor Bank',
    apiKey: 'local-harbor-key',
    kycSchema: 'PersonalDataAndDocuments',
    feeShare: 0.02,
    settlementHours: [24, 48],
    offerIn: (country) => ({ type: 'BankAccount', schema: bankSchemaIn(country) }),
  },
  {
    id: 'pocket',
    name: 'Pocket Money',
    feeShare: 0.03,
    settlementHours: [0, 1],
    offerIn: (country) =>
      IBAN_COUNTRIES.includes(country)
        ? undefined
        : {
            type: 'MobileMoney',
            schema: 'MobileMoney',
            allowedValues: { operator: ['Northtel', 'Southtel'] },
          },
  },
]
