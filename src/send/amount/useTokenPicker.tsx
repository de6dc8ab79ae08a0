import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SendEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import type { useAmountEntry } from 'src/send/amount/useAmountEntry'
import TokenBottomSheet from 'src/tokens/picker/TokenBottomSheet'
import type { TokenInfo, TokenPickerOrigin } from 'src/tokens/types'

/** The sheet that changes the token of an amount, for its screen to draw, and what opens it. */
export function useTokenPicker(
  { token, chooseToken }: ReturnType<typeof useAmountEntry>,
  tokens: TokenInfo[],
  origin: TokenPickerOrigin
) {
  const { t } = useTranslation()
  const picker = useRef<BottomSheetHandle>(null)

  const open = () => {
    Keyboard.dismiss()
    picker.current?.snapToIndex(0)
    AppAnalytics.track(SendEvents.token_dropdown_opened, {
      currentTokenId: token.tokenId,
      currentTokenAddress: token.address,
      currentNetworkId: token.networkId,
    })
  }

  const onTokenSelected = (chosen: TokenInfo) => {
    chooseToken(chosen)
    picker.current?.close()
  }

  const sheet = (
    <TokenBottomSheet
      forwardedRef={picker}
      snapPoints={['90%']}
      origin={origin}
      tokens={tokens}
      title={t('sendEnterAmountScreen.selectToken')}
      onTokenSelected={onTokenSelected}
      wrapWithModalProvider={false}
    />
  )
  return { open, sheet }
}
