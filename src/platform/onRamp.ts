import { generateOnRampURL } from '@coinbase/cbpay-js'
import { LOCAL_PAGES_ORIGIN } from 'src/config'

/** The address of Coinbase Pay's page for a purchase. A local build has a stand-in for that page. */
export const onRampUrl = (purchase: Parameters<typeof generateOnRampURL>[0]) =>
  generateOnRampURL({ ...purchase, ...(LOCAL_PAGES_ORIGIN && { host: LOCAL_PAGES_ORIGIN }) })
