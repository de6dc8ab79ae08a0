import type { UnknownAction } from '@reduxjs/toolkit'
import { clearStoredAccount, saveName } from 'src/account/actions'
import { setHasSeenVerificationNux, updateE164PhoneNumberAddresses } from 'src/identity/actions'
import { selectPreferredCurrency } from 'src/localCurrency/actions'
import { LocalCurrencyCode } from 'src/localCurrency/consts'
import { rootReducer } from 'src/root/rootReducer'
import { setAccount } from 'src/web3/actions'
import 'testing/store'

const after = (actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'start' }))

test('without its wallet the app forgets all but the currency and the known numbers', () => {
  const kept = [
    selectPreferredCurrency(LocalCurrencyCode.PHP),
    updateE164PhoneNumberAddresses({ '+541': ['0x1'] }, { '0x1': '+541' }),
  ]
  const forgotten = [setAccount('0xabc'), saveName('Ana'), setHasSeenVerificationNux(true)]
  expect(after([...kept, ...forgotten, clearStoredAccount('0xabc')])).toEqual(after(kept))
})
