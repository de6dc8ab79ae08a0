/** The performance traces of the app; each value is the key of its trace in `SentryTransactions`. */
export enum SentryTransaction {
  fetch_balances = 'FetchBalances',
  fetch_positions = 'FetchPositions',
  import_contacts = 'ImportContacts',
  pincode_enter = 'PincodeEnter',
  pincode_set = 'PincodeSet',
  send_payment = 'SendPayment',
  wallet_connect_connection = 'WalletConnectConnection',
  wallet_connect_transaction = 'WalletConnectTransaction',
  app_init_saga = 'AppInitSaga',
}

export const SentryTransactions: Record<SentryTransaction, { name: string; op: string }> = {
  FetchBalances: { name: 'Fetch Balances', op: 'fetch_balances' },
  FetchPositions: { name: 'Fetch Positions', op: 'fetch_positions' },
  ImportContacts: { name: 'Import Contacts', op: 'import_contacts' },
  PincodeEnter: { name: 'Pincode Enter', op: 'pincode_enter' },
  PincodeSet: { name: 'Pincode Set', op: 'pincode_set' },
  SendPayment: { name: 'Send Payment', op: 'send_payment' },
  WalletConnectConnection: { name: 'Wallet Connect Connection', op: 'wallet_connect_connection' },
  WalletConnectTransaction: {
    name: 'Wallet Connect Transaction',
    op: 'wallet_connect_transaction',
  },
  AppInitSaga: { name: 'App Init Saga', op: 'app_init_saga' },
}
