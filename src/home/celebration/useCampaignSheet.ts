import { useEffect, useRef } from 'react'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import { nftCelebrationSelector } from 'src/home/selectors'
import { nftsWithMetadataSelector } from 'src/nfts/selectors'
import { isSameNftContract } from 'src/nfts/utils'
import { useSelector } from 'src/store/hooks'

const OPEN_AFTER_MS = 1000

/** The campaign, its NFT if the wallet holds it, and a sheet that then opens by itself. */
export function useCampaignSheet() {
  const sheet = useRef<BottomSheetHandle>(null)
  const campaign = useSelector(nftCelebrationSelector)
  const nft = useSelector(nftsWithMetadataSelector).find((one) => isSameNftContract(one, campaign))

  const isHeld = !!nft
  useEffect(() => {
    if (!isHeld) return
    const timer = setTimeout(() => sheet.current?.snapToIndex(0), OPEN_AFTER_MS)
    return () => clearTimeout(timer)
  }, [isHeld])

  return { sheet, campaign, nft }
}
