import { act, screen, within } from '@testing-library/react'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { hideAlert } from 'src/alert/slice'
import { phraseProven } from 'src/backup/phraseProof'
import { translator } from 'src/i18n/translator'
import { Screens } from 'src/navigator/Screens'
import { press } from 'testing/byTestId'
import { drawScreen } from 'testing/drawScreen'
import { store } from 'testing/store'

const removeButton = () => screen.queryByTestId('ConfirmAccountRemovalModal/PrimaryAction')

const openForRemoval = () =>
  drawScreen(Screens.SecuritySubmenu, { promptConfirmRemovalModal: true })

test('the last question before a removal is for who has just shown to know the phrase, once', async () => {
  phraseProven()
  const { unmount } = await openForRemoval()
  expect(removeButton()).not.toBeNull()
  unmount()
  await openForRemoval() // as a link would
  expect(removeButton()).toBeNull()
})

test('a removal that has failed says so and can be tried again, also after its alert has gone', async () => {
  phraseProven()
  await openForRemoval()
  await press('ConfirmAccountRemovalModal/PrimaryAction')
  expect(removeButton()).toBeNull()
  act(() => void store.dispatch(showError(ErrorMessages.ACCOUNT_CLEAR_FAILED)))
  act(() => void store.dispatch(hideAlert()))
  expect(removeButton()).not.toBeNull()
  within(screen.getByTestId('ConfirmAccountRemovalModal')).getByText(
    translator.t('accountClearFailed')
  )
})
