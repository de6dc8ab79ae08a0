import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SwapEvents } from 'src/analytics/Events'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import Trans from 'src/i18n/Trans'
import ArrowDown from 'src/icons/ArrowDown'
import CrossChainIndicator from 'src/icons/CrossChainIndicator'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams, useFeatureGate } from 'src/statsig/hooks'
import { StatsigDynamicConfigs, StatsigFeatureGates } from 'src/statsig/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import ConfirmSwapButton from 'src/swap/ConfirmSwapButton'
import FeeInfoBottomSheet from 'src/swap/FeeInfoBottomSheet'
import InfoSheet from 'src/swap/InfoSheet'
import SwapAmountInput from 'src/swap/SwapAmountInput'
import SwapTransactionDetails from 'src/swap/SwapTransactionDetails'
import SwapWarnings from 'src/swap/SwapWarnings'
import { swapSlice } from 'src/swap/screenState'
import TokenPickers from 'src/swap/TokenPickers'
import { Field, SwapShowInfoType } from 'src/swap/types'
import { useSwapForm } from 'src/swap/useSwapForm'
import { useOnMount } from 'src/utils/useOnMount'
import { NETWORK_NAMES } from 'src/web3/networkNames'

const { chooseMaxFromAmount, selectTokens, startSelectToken } = swapSlice.actions

type Props = NativeStackScreenProps<StackParamList, Screens.SwapScreenWithBack>

function SwapScreen({ route: { params } }: Props) {
  const { t } = useTranslation()
  const form = useSwapForm(params?.fromTokenId, params?.toTokenId)
  const { state, change, fromToken, toToken, amounts, quote, fees } = form
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  const allowCrossChain = useFeatureGate(StatsigFeatureGates.ALLOW_CROSS_CHAIN_SWAPS)
  const context = useFeatureGate(StatsigFeatureGates.SHOW_UK_COMPLIANT_VARIANT) ? 'UK' : undefined
  const fromPicker = useRef<BottomSheetHandle>(null)
  const toPicker = useRef<BottomSheetHandle>(null)
  const rateSheet = useRef<BottomSheetHandle>(null)
  const feeSheet = useRef<BottomSheetHandle>(null)
  const durationSheet = useRef<BottomSheetHandle>(null)
  const slippageSheet = useRef<BottomSheetHandle>(null)

  useOnMount(() => {
    AppAnalytics.track(SwapEvents.swap_screen_open)
  })

  function handleShowTokenSelect(fieldType: Field) {
    AppAnalytics.track(SwapEvents.swap_screen_select_token, { fieldType })
    change(startSelectToken({ fieldType }))
    const picker = fieldType === Field.FROM ? fromPicker : toPicker
    requestAnimationFrame(() => picker.current?.snapToIndex(0))
  }

  function handleSwitchTokens() {
    const { fromTokenId, toTokenId } = state
    AppAnalytics.track(SwapEvents.swap_switch_tokens, { fromTokenId, toTokenId })
    change(selectTokens({ from: toToken, to: fromToken, switchedToNetworkId: null }))
  }

  function handlePressMax() {
    change(chooseMaxFromAmount({ fromTokenBalance: form.balance }))
    if (!fromToken) return
    AppAnalytics.track(SwapEvents.swap_screen_max_swap_amount, {
      tokenSymbol: fromToken.symbol,
      tokenId: fromToken.tokenId,
      tokenNetworkId: fromToken.networkId,
    })
  }

  function handleShowInfo(type: SwapShowInfoType) {
    const sheets = {
      [SwapShowInfoType.EXCHANGE_RATE]: rateSheet,
      [SwapShowInfoType.FEES]: feeSheet,
      [SwapShowInfoType.ESTIMATED_DURATION]: durationSheet,
      [SwapShowInfoType.SLIPPAGE]: slippageSheet,
    }
    sheets[type].current?.snapToIndex(0)
  }

  function handleLearnMore() {
    AppAnalytics.track(SwapEvents.swap_learn_more)
    navigate(Screens.WebViewScreen, { uri: links.swapLearnMore })
  }

  const crossesNetworks = fromToken && toToken && fromToken.networkId !== toToken.networkId

  return (
    <>
      <ScreenLayout
        contentStyle={styles.content}
        note={
          <Text style={[styles.note, styles.centred]}>
            <Trans i18nKey="swapScreen.disclaimer" context={context}>
              <Text role="link" style={styles.link} onPress={handleLearnMore} />
            </Trans>
          </Text>
        }
        footer={<ConfirmSwapButton form={form} context={context} />}
        testID="SwapScreen"
      >
        <View>
          <SwapAmountInput
            token={fromToken}
            buttonPlaceholder={t('swapScreen.selectTokenLabel')}
            onSelectToken={() => handleShowTokenSelect(Field.FROM)}
            label={t('swapScreen.swapFrom')}
            inputValue={state.inputSwapAmount.FROM}
            parsedInputValue={amounts.FROM}
            onInputChange={form.enterAmount}
            onPressMax={handlePressMax}
            inputError={state.confirmingSwap && amounts.FROM.gt(form.balance)}
            autoFocus
            testID="SwapScreen/From"
          />
          <View style={styles.switchPlace}>
            <Touchable
              onPress={handleSwitchTokens}
              borderRadius={32}
              hitSlop={switchHitSlop}
              accessibilityLabel={`${t('swapScreen.swapFrom')} ⇄ ${t('swapScreen.swapTo')}`}
            >
              <View style={styles.switch}>
                <ArrowDown color={Colors.white} />
              </View>
            </Touchable>
          </View>
          <SwapAmountInput
            token={toToken}
            buttonPlaceholder={t('swapScreen.selectTokenLabel')}
            onSelectToken={() => handleShowTokenSelect(Field.TO)}
            label={t('swapScreen.swapTo')}
            inputValue={state.inputSwapAmount.TO}
            parsedInputValue={amounts.TO}
            editable={false}
            loading={form.isQuoteOutOfDate}
            testID="SwapScreen/To"
          />
        </View>
        {crossesNetworks && allowCrossChain && (
          <View style={styles.crossChain}>
            <CrossChainIndicator />
            <Text style={styles.note}>{t('swapScreen.crossChainNotification')}</Text>
          </View>
        )}
        <SwapTransactionDetails
          {...fees}
          onShowInfo={handleShowInfo}
          slippagePercentage={form.slippageText}
          fromToken={fromToken}
          toToken={toToken}
          exchangeRatePrice={quote?.price}
          fetchingSwapQuote={form.isQuoteOutOfDate}
          estimatedDurationInSeconds={
            quote?.swapType === 'cross-chain' ? quote.estimatedDurationInSeconds : undefined
          }
        />
        <SwapWarnings form={form} feesLink={links.transactionFeesLearnMore} />
      </ScreenLayout>
      <TokenPickers
        form={form}
        fromRef={fromPicker}
        toRef={toPicker}
        allowCrossChain={allowCrossChain}
        toTokenNetworkId={params?.toTokenNetworkId}
      />
      <InfoSheet
        forwardedRef={rateSheet}
        title={t('swapScreen.transactionDetails.exchangeRate')}
        description={t('swapScreen.transactionDetails.exchangeRateInfoV1_90', {
          context: fees.appFee?.percentage.gt(0) ? 'withAppFee' : undefined,
          networkName: NETWORK_NAMES[form.networkId],
          slippagePercentage: form.slippageText,
          appFeePercentage: fees.appFee?.percentage.toFormat(),
        })}
      />
      <InfoSheet
        forwardedRef={durationSheet}
        title={t('swapScreen.transactionDetails.estimatedTransactionTime')}
        description={t('swapScreen.transactionDetails.estimatedTransactionTimeInfo')}
      />
      <InfoSheet
        forwardedRef={slippageSheet}
        title={t('swapScreen.transactionDetails.slippagePercentage')}
        description={t('swapScreen.transactionDetails.slippageToleranceInfoV1_90')}
      />
      <FeeInfoBottomSheet
        {...fees}
        forwardedRef={feeSheet}
        fetchingSwapQuote={form.fetchingSwapQuote}
      />
    </>
  )
}

SwapScreen.navigationOptions = headerWithTitle('swapScreen.title')
export default SwapScreen

const switchHitSlop = { top: 2, right: 2, bottom: 2, left: 2 }

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24, paddingBottom: 0, gap: Spacing.Regular16 },
  // Lies over the edges of both fields.
  switchPlace: { alignSelf: 'center', marginVertical: -Spacing.Regular16, zIndex: 1 },
  switch: { padding: Spacing.Smallest8, borderRadius: 32, backgroundColor: Colors.black },
  crossChain: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Tiny4,
  },
  note: { ...typeScale.bodyXSmall, color: Colors.gray4, flexShrink: 1 },
  centred: { textAlign: 'center' },
  link: { ...typeScale.labelXSmall, color: Colors.black, textDecorationLine: 'underline' },
})
