/*
 * Drives the sheet through its rows as a user would and checks which ones are marked and whether
 * it stays open. Choice plays the parent that owns the selection, starting with everything chosen.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react'
import { createRef, useState } from 'react'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import MultiSelectBottomSheet from 'src/tokens/picker/MultiSelectBottomSheet'
import { draw } from 'testing/draw'

const options = ['A', 'B', 'C'].map((id) => ({ id, text: `Option ${id}` }))
const sheet = createRef<BottomSheetHandle>()

function Choice({ mode }: { mode?: 'select-all-or-one' }) {
  const [selected, setSelected] = useState(['A', 'B', 'C'])
  return (
    <MultiSelectBottomSheet
      forwardedRef={sheet}
      options={options}
      selectedOptions={selected}
      setSelectedOptions={setSelected}
      title="Options"
      selectAllText="All"
      mode={mode}
    />
  )
}

/**
 * Marks are read in the order of the rows, not in that of the presses. Rows hidden from the
 * accessibility tree are included.
 */
const marked = () =>
  screen
    .queryAllByRole('checkbox', { checked: true, hidden: true })
    .map((row) => row.getAttribute('aria-label'))

async function open(mode?: 'select-all-or-one') {
  await draw(<Choice mode={mode} />)
  act(() => sheet.current?.snapToIndex(0))
  await screen.findByText('Options')
  expect(marked()).toEqual(['All'])
}

test('of several options any can be chosen, and all at once', async () => {
  await open()
  // Each entry names the row to press, then all rows marked afterwards. The steps build on each
  // other, and the last one leaves nothing marked.
  for (const [pressed, ...after] of [
    ['Option B', 'Option B'],
    ['Option A', 'Option A', 'Option B'],
    ['Option B', 'Option A'],
    ['Option C', 'Option A', 'Option C'],
    ['All', 'All'],
    ['Option B', 'Option B'],
    ['Option B'],
  ]) {
    fireEvent.click(screen.getByLabelText(pressed!))
    expect(marked()).toEqual(after)
  }
  // getByRole throws if there is no dialog, so this line checks that the sheet is still open.
  screen.getByRole('dialog')
})

test.each(['All', 'Option B'])('of all or one, the choice of %s is the last', async (name) => {
  await open('select-all-or-one')
  fireEvent.click(screen.getByLabelText(name))
  expect(marked()).toEqual([name])
  // Waits, since the sheet needn't be gone right after the press.
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
})
