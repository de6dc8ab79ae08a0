import type { RefObject } from 'react'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SwapEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import { NotificationVariant } from 'src/components/InLineNotification'
import Toast from 'src/components/Toast'
import { useLocalCurrencyCode } from 'src/localCurrency/hooks'
import { applyPick, swapSlice } from 'src/swap/screenState'
import { Field } from 'src/swap/types'
import { useFilterChip } from 'src/swap/useFilterChip'
import type { SwapForm } from 'src/swap/useSwapForm'
import TokenBottomSheet from 'src/tokens/picker/TokenBottomSheet'
import { type TokenInfo, TokenPickerOrigin } from 'src/tokens/types'
import { Logger } from 'src/utils/Logger'
import type { NetworkId } from 'src/web3/networks'

const { selectNoUsdPriceToken, selectTokens, unselectNoUsdPriceToken } = swapSlice.actions
const snapPoints = ['90%']

interface Props {
  form: SwapForm
  fromRef: RefObject<BottomSheetHandle | null>
  toRef: RefObject<BottomSheetHandle | null>
  allowCrossChain: boolean
  toTokenNetworkId?: NetworkId
}

/** A picker for each field, and the question before buying a token that has no price. */
export default function TokenPickers({
  form,
  fromRef,
  toRef,
  allowCrossChain,
  toTokenNetworkId,
}: Props) {
  const { t } = useTranslation()
  const localCurrency = useLocalCurrencyCode()
  const fromChips = useFilterChip(Field.FROM)
  const toChips = useFilterChip(Field.TO, toTokenNetworkId)
  const { change, areSwapTokensShuffled } = form
  const { selectingField, selectingNoUsdPriceToken: waiting } = form.state

  function handleConfirmSelectToken(token: TokenInfo, tokenPositionInList: number) {
    if (!selectingField) {
      Logger.error('SwapScreen', 'handleSelectToken called without selectingField')
      return
    }
    const pair = { FROM: form.fromToken, TO: form.toToken }
    const { FROM, TO, switchedToNetworkId } = applyPick(
      pair,
      selectingField,
      token,
      allowCrossChain
    )
    AppAnalytics.track(SwapEvents.swap_screen_confirm_token, {
      fromTokenId: FROM?.tokenId,
      toTokenId: TO?.tokenId,
      fieldType: selectingField,
      tokenSymbol: token.symbol,
      tokenId: token.tokenId,
      tokenNetworkId: token.networkId,
      fromTokenSymbol: FROM?.symbol,
      fromTokenNetworkId: FROM?.networkId,
      toTokenSymbol: TO?.symbol,
      toTokenNetworkId: TO?.networkId,
      switchedNetworkId: !!switchedToNetworkId,
      areSwapTokensShuffled,
      tokenPositionInList,
    })
    change(selectTokens({ from: FROM, to: TO, switchedToNetworkId }))
    requestAnimationFrame(() => (selectingField === Field.FROM ? fromRef : toRef).current?.close())
  }

  function handleSelectToken(token: TokenInfo, tokenPositionInList: number) {
    if (token.priceUsd || selectingField !== Field.TO) {
      handleConfirmSelectToken(token, tokenPositionInList)
    } else {
      change(selectNoUsdPriceToken({ token: { ...token, tokenPositionInList } }))
    }
  }

  const handleConfirmSelectTokenNoUsdPrice = () =>
    waiting && handleConfirmSelectToken(waiting, waiting.tokenPositionInList)
  const handleDismissSelectTokenNoUsdPrice = () => change(unselectNoUsdPriceToken())

  const shared = {
    title: t('swapScreen.tokenBottomSheetTitle'),
    snapPoints,
    searchEnabled: true,
    // A host of their own would lose its size while the screen is hidden, and later sheets with it.
    wrapWithModalProvider: false,
    showPriceUsdUnavailableWarning: true,
    areSwapTokensShuffled,
    onTokenSelected: handleSelectToken,
  }
  return (
    <>
      <TokenBottomSheet
        {...shared}
        forwardedRef={fromRef}
        tokens={form.swappableFromTokens}
        filterChips={fromChips}
        origin={TokenPickerOrigin.SwapFrom}
      />
      <TokenBottomSheet
        {...shared}
        forwardedRef={toRef}
        tokens={form.swappableToTokens}
        filterChips={toChips}
        origin={TokenPickerOrigin.SwapTo}
      />
      <Toast
        showToast={!!waiting}
        withBackdrop
        variant={NotificationVariant.Warning}
        title={t('swapScreen.noUsdPriceWarning.title', { localCurrency })}
        description={t('swapScreen.noUsdPriceWarning.description', {
          localCurrency,
          tokenSymbol: waiting?.symbol ?? '',
        })}
        ctaLabel={t('swapScreen.noUsdPriceWarning.ctaDismiss')}
        onPressCta={handleDismissSelectTokenNoUsdPrice}
        ctaLabel2={t('swapScreen.noUsdPriceWarning.ctaConfirm')}
        onPressCta2={handleConfirmSelectTokenNoUsdPrice}
        onDismiss={handleDismissSelectTokenNoUsdPrice}
      />
    </>
  )
}
