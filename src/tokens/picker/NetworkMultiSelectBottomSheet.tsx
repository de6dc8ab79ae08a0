/*
 * Turns a list of network ids into options for the general multi-select sheet, each with a display
 * name and the icon that the store holds for that id. The selection itself stays with the caller:
 * it comes in as ids, and the setter is handed on as it is. The ref and the two optional callbacks
 * go through to the sheet untouched, so opening and closing work on that sheet directly.
 */
import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import { useSelector } from 'src/store/hooks'
import MultiSelectBottomSheet from 'src/tokens/picker/MultiSelectBottomSheet'
import { networksIconSelector } from 'src/tokens/selectors'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import type { NetworkId } from 'src/web3/networks'

interface Props {
  forwardedRef: RefObject<BottomSheetHandle | null>
  onSelect?: (selectedNetworkIds: NetworkId[]) => void
  onOpen?: () => void
  allNetworkIds: NetworkId[]
  selectedNetworkIds: NetworkId[]
  setSelectedNetworkIds: (selectedNetworkIds: NetworkId[]) => void
}

/** All networks, or one of them. */
export default function NetworkMultiSelectBottomSheet({
  allNetworkIds,
  selectedNetworkIds,
  setSelectedNetworkIds,
  ...sheetProps
}: Props) {
  const { t } = useTranslation()
  const icons = useSelector(networksIconSelector)
  return (
    <MultiSelectBottomSheet
      {...sheetProps}
      options={allNetworkIds.map((id) => ({ id, text: NETWORK_NAMES[id], iconUrl: icons[id] }))}
      selectedOptions={selectedNetworkIds}
      setSelectedOptions={setSelectedNetworkIds}
      title={t('multiSelect.switchNetwork')}
      selectAllText={t('multiSelect.allNetworks')}
      mode="select-all-or-one"
    />
  )
}
