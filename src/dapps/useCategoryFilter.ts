import { useRef, useState } from 'react'
import type { ScrollView } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { DappExplorerEvents } from 'src/analytics/Events'
import type { FilterChip } from 'src/components/FilterChipsCarousel'
import type { Dapp, DappCategory } from 'src/dapps/types'

/** A chip for each category, of which one at most is selected. */
export function useCategoryFilter(categories: DappCategory[]) {
  // A new directory doesn't move the chips under the user's finger.
  const [offered] = useState(categories)
  const [selectedId, setSelectedId] = useState<string>()
  const chipRow = useRef<ScrollView>(null)

  const chips = offered.map(
    ({ id, name }): FilterChip<Dapp> => ({
      id,
      name,
      isSelected: id === selectedId,
      filterFn: (dapp) => dapp.categories.includes(id),
    })
  )

  const handleToggleFilterChip = ({ id }: { id: string }) => {
    const remove = id === selectedId
    AppAnalytics.track(DappExplorerEvents.dapp_filter, { filterId: id, remove })
    setSelectedId(remove ? undefined : id)
  }
  const removeFilter = ({ id }: { id: string }) => {
    AppAnalytics.track(DappExplorerEvents.dapp_filter, { filterId: id, remove: true })
    setSelectedId(undefined)
    chipRow.current?.scrollTo({ x: 0, animated: true })
  }

  const selectedFilter = chips.find((chip) => chip.isSelected)
  return { chips, chipRow, selectedFilter, handleToggleFilterChip, removeFilter }
}
