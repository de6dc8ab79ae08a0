import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import { getSerializablePreparedTransactions } from 'src/chain/serializableTransactions'
import Button, { BtnSizes } from 'src/components/Button'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import AmountCard from 'src/jumpstart/AmountCard'
import { jumpstartSendStatusSelector } from 'src/jumpstart/selectors'
import DepositErrorToast from 'src/jumpstart/send/DepositErrorToast'
import { useDeposit } from 'src/jumpstart/send/usePrepareJumpstartTransactions'
import { getSendProperties } from 'src/jumpstart/sendProperties'
import { depositErrorDismissed, depositTransactionStarted } from 'src/jumpstart/slice'
import { useTokenOrLog } from 'src/jumpstart/useTokenOrLog'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import PreparationNotice from 'src/send/PreparationNotice'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useOnMount } from 'src/utils/useOnMount'

type Props = NativeStackScreenProps<StackParamList, Screens.JumpstartSendConfirmation>

export default function JumpstartSendConfirmation({ route }: Props) {
  const { tokenId, link, sendAmount, beneficiaryAddress } = route.params
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const token = useTokenOrLog(tokenId, 'JumpstartSendConfirmation')
  const { result, error, loading, execute, isOutdated } = useDeposit(
    token,
    sendAmount,
    beneficiaryAddress
  )
  const status = useSelector((state) => jumpstartSendStatusSelector(state, beneficiaryAddress))

  useOnMount(() => {
    if (status === 'error') dispatch(depositErrorDismissed())
  })

  if (!token) return null

  const isPossible = result?.type === 'possible'
  const isBusy = loading || isOutdated || status === 'loading'

  const confirm = () => {
    if (!isPossible) return
    dispatch(
      depositTransactionStarted({
        sendAmount,
        beneficiaryAddress,
        link,
        sendToken: token,
        serializablePreparedTransactions: getSerializablePreparedTransactions(result.transactions),
      })
    )
    AppAnalytics.track(JumpstartEvents.jumpstart_send_confirm, getSendProperties(token, sendAmount))
  }

  return (
    <>
      <ScreenLayout contentStyle={styles.content}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('jumpstartSendConfirmationScreen.title')}
        </Text>
        <AmountCard
          token={token}
          amount={sendAmount}
          label={t('jumpstartSendConfirmationScreen.sendAmountLabel')}
        />
        <Button
          text={t('jumpstartSendConfirmationScreen.confirmButton')}
          onPress={confirm}
          size={BtnSizes.FULL}
          showLoading={isBusy}
          disabled={!isPossible || isBusy || status === 'success'}
          testID="JumpstartSendConfirmation/ConfirmButton"
        />
        <PreparationNotice
          result={result}
          error={error}
          onRetry={execute}
          isWaiting={loading}
          screen="JumpstartSendConfirmation"
        />
        <InLineNotification
          variant={NotificationVariant.Info}
          description={t('jumpstartSendConfirmationScreen.info')}
        />
      </ScreenLayout>
      <DepositErrorToast isShown={status === 'error'} />
    </>
  )
}

JumpstartSendConfirmation.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  content: {
    gap: Spacing.Thick24,
    paddingHorizontal: Spacing.Thick24,
    paddingBottom: Spacing.Thick24,
  },
  title: typeScale.titleMedium,
})
