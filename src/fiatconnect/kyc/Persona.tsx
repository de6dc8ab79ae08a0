import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet } from 'react-native'
import { KycStatus } from 'src/account/types'
import { showError, showErrorOrFallback } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { CICOEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import { createPersonaAccount, verifyWalletAddress } from 'src/fiatconnect/inHouseLiquidity'
import { getPersonaTemplateId } from 'src/firebase/database'
import { useReconnection } from 'src/networkInfo/useReconnection'
import { packageManifest } from 'src/packageManifest'
import { runInquiry } from 'src/platform/identityCheck'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { useAsync } from 'src/utils/useAsync'
import { networkConfig } from 'src/web3/networkConfig'
import { walletAddressSelector } from 'src/web3/selectors'

const TAG = 'PERSONA'

/** One of these ends every inquiry, also when the button is gone by then. */
interface Listeners {
  onSuccess?: () => void
  onCanceled?: () => void
  onError?: () => void
}

interface Props extends Listeners {
  kycStatus?: KycStatus
  text?: string
  disabled?: boolean
  onPress?: () => void
}

/** The button that starts the check of the user's identity, once they have an account for it. */
export default function Persona({ kycStatus, text, disabled, onPress, ...listeners }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const walletAddress = useSelector(walletAddressSelector)
  const [isRunning, setIsRunning] = useState(false)

  const template = useAsync(getPersonaTemplateId, [], {
    onError: () => dispatch(showError(ErrorMessages.PERSONA_ACCOUNT_ENDPOINT_FAIL)),
  })
  const templateId = template.result
  const account = useAsync(
    async () => {
      if (kycStatus && kycStatus !== KycStatus.NotCreated) return
      await createPersonaAccount(verifyWalletAddress({ walletAddress }))
    },
    [],
    {
      onError: (error) => {
        Logger.warn(TAG, 'Could not create the account', error)
        dispatch(showErrorOrFallback(error, ErrorMessages.PERSONA_ACCOUNT_ENDPOINT_FAIL))
      },
    }
  )

  const failed = [template, account].filter(({ error }) => error)
  const tryAgain = () => {
    for (const { execute } of failed) execute()
  }
  useReconnection(failed.length > 0, tryAgain)

  const start = async () => {
    if (!templateId) {
      return Logger.error(
        TAG,
        `Attempted to initiate Persona with invalid templateId: ${templateId}`
      )
    }
    if (!walletAddress)
      return Logger.warn(TAG, "Can't render Persona because walletAddress is null")
    setIsRunning(true)
    onPress?.()
    const onError = (text: ErrorMessages) => {
      dispatch(showError(text))
      listeners.onError?.()
    }
    await inquire(templateId, walletAddress, { ...listeners, onError })
    setIsRunning(false)
  }

  return (
    <>
      <Button
        text={text ?? t('raiseLimitBegin')}
        size={BtnSizes.MEDIUM}
        onPress={start}
        disabled={disabled || isRunning || account.status !== 'success' || !templateId}
        testID="PersonaButton"
      />
      {template.status === 'success' && !templateId && (
        <Text style={styles.unavailable}>{t('fiatConnectKycLandingScreen.unavailable')}</Text>
      )}
      {failed.length > 0 && (
        <TextButton onPress={tryAgain} testID="TryAgain">
          {t('retryVerification')}
        </TextButton>
      )}
    </>
  )
}

const styles = StyleSheet.create({
  unavailable: { ...typeScale.bodySmall, color: Colors.gray4, textAlign: 'center' },
})

async function inquire(
  templateId: string,
  referenceId: string,
  {
    onSuccess,
    onCanceled,
    onError,
  }: Omit<Listeners, 'onError'> & { onError: (text: ErrorMessages) => void }
) {
  const result = await runInquiry({
    templateId,
    referenceId,
    environment: networkConfig.personaEnvironment,
    iosTheme: packageManifest.persona.iosTheme,
  }).catch(ensureError)

  if (result instanceof Error) {
    onError(ErrorMessages.PERSONA_ACCOUNT_ENDPOINT_FAIL)
    AppAnalytics.track(CICOEvents.persona_kyc_error)
    Logger.error(TAG, `Error: ${result.message}`)
  } else if (result === 'canceled') {
    onCanceled?.()
    AppAnalytics.track(CICOEvents.persona_kyc_cancel)
    Logger.info(TAG, 'Inquiry is canceled by the user.')
  } else if (result.status === KycStatus.Failed) {
    onError(ErrorMessages.IDENTITY_NOT_ACCEPTED)
    AppAnalytics.track(CICOEvents.persona_kyc_failed)
    Logger.error(TAG, `Inquiry failed for ${result.inquiryId}`)
  } else {
    onSuccess?.()
    AppAnalytics.track(CICOEvents.persona_kyc_success)
    Logger.info(TAG, `Inquiry completed for ${result.inquiryId}`)
  }
}
