import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform, StyleSheet, View } from 'react-native'
import { useStore } from 'react-redux'
import { e164NumberSelector, nameSelector } from 'src/account/selectors'
import { validateEmail } from 'src/account/support/validateEmail'
import { sendSupportRequest, type UserProperties } from 'src/account/support/zendesk'
import { showError, showMessage } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import {
  multichainBetaStatusSelector,
  phoneNumberVerifiedSelector,
  sessionIdSelector,
} from 'src/app/selectors'
import ActivityIndicator from 'src/components/ActivityIndicator'
import Button, { BtnSizes } from 'src/components/Button'
import FormField from 'src/components/FormField'
import FormTextInput from 'src/components/FormTextInput'
import ScreenLayout from 'src/components/ScreenLayout'
import Switch from 'src/components/Switch'
import Text from 'src/components/Text'
import { APP_NAME, DEFAULT_TESTNET } from 'src/config'
import { headerWithBackButton } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { visitNow } from 'src/navigator/visits'
import { userLocationDataSelector } from 'src/networkInfo/selectors'
import { getDeviceInfo } from 'src/platform/deviceInfo'
import { hooksPreviewApiUrlSelector } from 'src/positions/selectors'
import { useDispatch, useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'
import { anonymizedPhone } from 'src/utils/phoneNumbers'
import { walletAddressSelector } from 'src/web3/selectors'

const CLOSES_AFTER_MS = 1000

type Props = NativeStackScreenProps<StackParamList, Screens.SupportContact>

async function describeUser(state: StoreState): Promise<UserProperties> {
  const device = await getDeviceInfo()
  const { countryCodeAlpha2, region } = userLocationDataSelector(state)
  return {
    appName: APP_NAME,
    version: device.Version,
    systemVersion: device.SystemVersion,
    buildNumber: device.BuildNumber,
    apiLevel: Number.parseInt(String(Platform.Version), 10) || 0,
    os: Platform.OS,
    country: countryCodeAlpha2,
    region,
    deviceId: device.DeviceId,
    deviceBrand: device.Brand,
    deviceModel: device.Model,
    address: walletAddressSelector(state),
    sessionId: sessionIdSelector(state),
    numberVerifiedCentralized: phoneNumberVerifiedSelector(state),
    multichainBetaStatus: multichainBetaStatusSelector(state),
    hooksPreviewEnabled: !!hooksPreviewApiUrlSelector(state),
    network: DEFAULT_TESTNET,
  }
}

/** Writes to the people behind the app. */
export default function SupportContact({ route }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const store = useStore<StoreState>()
  const name = useSelector(nameSelector)
  const phoneNumber = useSelector(e164NumberSelector)
  const [message, setMessage] = useState(route.params?.prefilledText ?? '')
  const [userEmail, setUserEmail] = useState('')
  const [userName, setUserName] = useState(name ?? '')
  const [attachesLogs, setAttachesLogs] = useState(true)
  const [isSending, setIsSending] = useState(false)

  const submit = async () => {
    if (!message || !userName || !validateEmail(userEmail)) {
      dispatch(showMessage(t('contactIncomplete')))
      return
    }
    const visit = visitNow()
    setIsSending(true)
    try {
      await sendSupportRequest({
        message,
        userProperties: await describeUser(store.getState()),
        logFiles: attachesLogs ? await Logger.getLogsToAttach() : [],
        userEmail,
        userName,
        subject: t('supportEmailSubject', {
          appName: APP_NAME,
          user: phoneNumber ? anonymizedPhone(phoneNumber) : t('unknown'),
        }),
      })
    } catch (error) {
      Logger.error('SupportContact', 'Error while sending logs to support', ensureError(error))
      dispatch(showError(ErrorMessages.SUPPORT_REQUEST_FAILED))
      setIsSending(false)
      return
    }
    setTimeout(() => {
      setIsSending(false)
      visit.close()
      dispatch(showMessage(t('contactSuccess')))
    }, CLOSES_AFTER_MS)
  }

  return (
    <ScreenLayout
      contentStyle={styles.content}
      note={
        <Text style={styles.legal} testID="Legal">
          {t('supportLegalCheckbox')}
        </Text>
      }
      footer={
        <Button
          text={t('submit')}
          size={BtnSizes.FULL}
          onPress={submit}
          disabled={isSending}
          testID="SubmitContactForm"
        />
      }
    >
      <Text style={styles.title} accessibilityRole="header" testID="ContactTitle">
        {t('contact')}
      </Text>
      <FormField label={t('message')} style={styles.field}>
        <FormTextInput
          value={message}
          onChangeText={setMessage}
          placeholder={t('contactMessagePlaceholder')}
          accessibilityLabel={t('message')}
          multiline
          // With phones' bars around the page ten would push its button out of sight.
          numberOfLines={Platform.OS === 'web' ? 10 : 6}
          showClearButton={false}
          testID="MessageEntry"
        />
      </FormField>
      <FormField label={t('name')} style={styles.field}>
        <FormTextInput
          value={userName}
          onChangeText={setUserName}
          accessibilityLabel={t('name')}
          showClearButton={false}
          testID="NameEntry"
        />
      </FormField>
      <FormField label={t('keylessBackupIntro.emailAddress')} style={styles.field}>
        <FormTextInput
          value={userEmail}
          onChangeText={setUserEmail}
          accessibilityLabel={t('keylessBackupIntro.emailAddress')}
          placeholder={t('keylessBackupIntro.emailAddress')}
          keyboardType="email-address"
          autoComplete="email"
          autoCapitalize="none"
          autoCorrect={false}
          showClearButton={false}
          testID="EmailEntry"
        />
      </FormField>
      <View style={styles.logs}>
        <Text style={styles.logsLabel}>{t('attachLogs')}</Text>
        <Switch
          value={attachesLogs}
          onValueChange={setAttachesLogs}
          accessibilityLabel={t('attachLogs')}
          testID="SwitchLogs"
        />
      </View>
      {isSending && (
        <ActivityIndicator
          size="large"
          style={StyleSheet.absoluteFill}
          testID="ImportWalletLoadingCircle"
        />
      )}
    </ScreenLayout>
  )
}

SupportContact.navigationOptions = headerWithBackButton

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
  title: { ...typeScale.titleMedium, marginBottom: Spacing.Thick24 },
  field: { marginBottom: Spacing.Thick24 },
  logs: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Small12 },
  logsLabel: { ...typeScale.bodyMedium, flex: 1 },
  legal: { ...typeScale.bodySmall, color: Colors.gray4 },
})
