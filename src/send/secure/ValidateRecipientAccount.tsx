import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { useStore } from 'react-redux'
import { errorSelector } from 'src/alert/selectors'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SendEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import CodeRow, { CodeRowStatus } from 'src/components/CodeRow'
import AccountNumberCard from 'src/components/connected/AccountNumberCard'
import ErrorMessageInline from 'src/components/connected/ErrorMessageInline'
import Modal from 'src/components/Modal'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Touchable from 'src/components/Touchable'
import GearIcon from 'src/icons/GearIcon'
import InfoIcon from 'src/icons/InfoIcon'
import { validateRecipientAddress, validateRecipientAddressReset } from 'src/identity/actions'
import { getAddressValidationType, getSecureSendAddress } from 'src/identity/secureSend'
import { secureSendPhoneNumberMappingSelector } from 'src/identity/selectors'
import { AddressValidationType } from 'src/identity/types'
import BackButton from 'src/navigator/headers/BackButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { getDisplayName } from 'src/recipients/recipient'
import LastFourInput from 'src/send/secure/LastFourInput'
import { useDispatch, useSelector } from 'src/store/hooks'
import type { StoreState } from 'src/store/StoreState'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** Its g and k keep it from being anybody's address. */
const EXAMPLE = '0xf1b1d5a6e7728g309c4a025k122d71ad75a61976'

type Props = NativeStackScreenProps<StackParamList, Screens.ValidateRecipientAccount>

/** Asks for the payee's address, or for its end where that tells the number's wallets apart. */
export default function ValidateRecipientAccount({ route }: Props) {
  const { recipient, origin, requesterAddress, forceTokenId, defaultTokenIdOverride } = route.params
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const store = useStore<StoreState>()
  const error = useSelector(errorSelector)
  const mapping = useSelector(secureSendPhoneNumberMappingSelector)
  // A success clears the stored type. Who comes back here is asked the same as before.
  const [type] = useState(() => getAddressValidationType(recipient, mapping))
  const [typed, setTyped] = useState('')
  const [showsHelp, setShowsHelp] = useState(false)
  const isFull = type === AddressValidationType.FULL
  const mode = { partialAddressValidation: type === AddressValidationType.PARTIAL }

  const submit = () => {
    const number = recipient.e164PhoneNumber ?? ''
    AppAnalytics.track(SendEvents.send_secure_submit, { ...mode, address: typed })
    // An earlier success is forgotten, so only this answer leads on. Its verdict is in the state at once.
    dispatch(validateRecipientAddressReset(number))
    dispatch(validateRecipientAddress(typed, type, recipient, requesterAddress))
    const answer = secureSendPhoneNumberMappingSelector(store.getState())
    const address = getSecureSendAddress(recipient, answer)
    if (!answer[number]?.validationSuccessful || !address) return
    navigate(Screens.SendEnterAmount, {
      origin,
      recipient: { ...recipient, address },
      isFromScan: false,
      forceTokenId,
      defaultTokenIdOverride,
    })
  }
  const toggleHelp = () => {
    AppAnalytics.track(
      showsHelp ? SendEvents.send_secure_info_dismissed : SendEvents.send_secure_info,
      mode
    )
    setShowsHelp(!showsHelp)
  }

  const request =
    `confirmAccountNumber.${isFull ? 'body1Full' : 'bodyPartial'}${recipient.name ? '' : 'NoDisplayName'}` as const
  const label = t(isFull ? 'accountInputHeaderFull' : 'accountInputHeaderPartial')
  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={
        <Button
          text={t('confirmAccountNumber.submit')}
          size={BtnSizes.FULL}
          disabled={!typed}
          onPress={submit}
          testID="ConfirmAccountButton"
        />
      }
      help={
        <Touchable onPress={toggleHelp} style={styles.help}>
          <InfoIcon />
          <Text style={styles.helpText}>
            {t('confirmAccountNumber.help', { displayName: getDisplayName(recipient, t) })}
          </Text>
        </Touchable>
      }
    >
      <Text accessibilityRole="header" style={styles.title} testID="ConfirmAccountNumber/Title">
        {t('confirmAccountNumber.title')}
      </Text>
      <Text style={styles.text}>{t(request, { displayName: recipient.name })}</Text>
      {isFull && <Text style={styles.text}>{t('confirmAccountNumber.body2Full')}</Text>}
      <Text style={styles.label}>{label}</Text>
      {isFull ? (
        <CodeRow
          status={CodeRowStatus.INPUTTING}
          inputValue={typed}
          inputPlaceholder={EXAMPLE}
          onInputChange={setTyped}
          shouldShowClipboard={() => false}
          accessibilityLabel={label}
          testID="ValidateRecipientAccount/TextInput"
        />
      ) : (
        <LastFourInput label={label} onChange={setTyped} />
      )}
      <ErrorMessageInline error={error} />
      <Modal isVisible={showsHelp} onBack={toggleHelp} accessibilityLabel={t('helpModal.header')}>
        <View style={styles.explanation}>
          <Text accessibilityRole="header" style={styles.title}>
            {t('helpModal.header')}
          </Text>
          <Text style={styles.text}>{t('helpModal.body1')}</Text>
          <View style={styles.help}>
            <GearIcon />
            <Text style={styles.text}>{t('settings')}</Text>
          </View>
          <Text style={styles.text}>{t('helpModal.body2', { label: t('address') })}</Text>
          <AccountNumberCard address={EXAMPLE} />
          <Text style={styles.text}>{t('helpModal.body3')}</Text>
          <TextButton onPress={toggleHelp}>{t('dismiss')}</TextButton>
        </View>
      </Modal>
    </ScreenLayout>
  )
}

export const validateRecipientAccountScreenNavOptions: NativeStackNavigationOptions = {
  ...emptyHeader,
  headerLeft: () => <BackButton eventName={SendEvents.send_secure_back} />,
}
ValidateRecipientAccount.navigationOptions = validateRecipientAccountScreenNavOptions

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24, gap: Spacing.Small12 },
  title: typeScale.titleSmall,
  text: typeScale.bodyMedium,
  label: typeScale.labelSmall,
  help: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: Spacing.Smallest8,
    paddingVertical: Spacing.Small12,
  },
  helpText: { ...typeScale.bodySmall, textDecorationLine: 'underline', flexShrink: 1 },
  explanation: { gap: Spacing.Small12 },
})
