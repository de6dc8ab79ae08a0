import { useRef, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Platform } from 'react-native'
import { showError } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents, SendEvents } from 'src/analytics/Events'
import { phoneNumberVerifiedSelector } from 'src/app/selectors'
import Dialog from 'src/components/Dialog'
import MagicWand from 'src/icons/MagicWand'
import QRCode from 'src/icons/QRCode'
import Social from 'src/icons/Social'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { contacts } from 'src/platform/contacts'
import { handleQRCodeDetected } from 'src/qrcode/actions'
import type { QrCode } from 'src/qrcode/types'
import SelectRecipientButton from 'src/send/recipient/SelectRecipientButton'
import type { TokenChoice } from 'src/send/types'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { Logger } from 'src/utils/Logger'
import { navigateToPhoneSettings } from 'src/utils/linking'
import { useAsync } from 'src/utils/useAsync'

interface ContactsProps {
  onContactsPermissionGranted: () => void
}

interface Props extends ContactsProps {
  /** What the payer has chosen already. */
  flow?: TokenChoice
}

/** The ways to a payee other than typing. */
export default function SelectRecipientButtons({ flow, onContactsPermissionGranted }: Props) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const offersLink = useFeatureGate(StatsigFeatureGates.SHOW_JUMPSTART_SEND)
  const onPressLink = () => {
    AppAnalytics.track(JumpstartEvents.send_select_recipient_jumpstart)
    navigate(Screens.JumpstartEnterAmount)
  }
  const onPressQR = () => {
    AppAnalytics.track(SendEvents.send_select_recipient_scan_qr)
    const onQRCodeDetected = (qrCode: QrCode) => dispatch(handleQRCodeDetected(qrCode, flow))
    navigate(Screens.QRNavigator, { screen: Screens.QRScanner, params: { onQRCodeDetected } })
  }
  return (
    <>
      {offersLink && (
        <SelectRecipientButton
          icon={<MagicWand />}
          iconBackgroundColor={Colors.successLight}
          title={t('sendSelectRecipient.jumpstart.title')}
          subtitle={t('sendSelectRecipient.jumpstart.subtitle')}
          onPress={onPressLink}
          testID="SelectRecipient/Jumpstart"
        />
      )}
      <SelectRecipientButton
        icon={<QRCode />}
        title={t('sendSelectRecipient.qr.title')}
        subtitle={t('sendSelectRecipient.qr.subtitle')}
        onPress={onPressQR}
        testID="SelectRecipient/QR"
      />
      {/* A browser has no address book. */}
      {Platform.OS !== 'web' && (
        <ContactsEntry onContactsPermissionGranted={onContactsPermissionGranted} />
      )}
    </>
  )
}

/** Contacts are for those who have connected their own number and have allowed it. */
function ContactsEntry({ onContactsPermissionGranted }: ContactsProps) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const phoneNumberVerified = useSelector(phoneNumberVerifiedSelector)
  const permission = useAsync(contacts.permission, [], { keepResult: true })
  const [dialog, setDialog] = useState<'connect' | 'enable'>()
  const willConnect = useRef(false)

  const ask = async () => {
    AppAnalytics.track(SendEvents.request_contacts_permission_started)
    const permissionStatus = await contacts.requestPermission({
      title: t('accessContacts.disclosure.title'),
      message: t('accessContacts.disclosure.body'),
      confirmText: t('continue'),
      cancelText: t('notNow'),
    })
    AppAnalytics.track(SendEvents.request_contacts_permission_completed, { permissionStatus })
    if (permissionStatus === 'granted') onContactsPermissionGranted()
    // An iPhone says "blocked" when the user has just refused, which needs no second dialog.
    else if (permissionStatus === 'blocked' && Platform.OS === 'android') setDialog('enable')
  }
  const onPress = async () => {
    const status = (await permission.execute()) ?? 'unavailable'
    AppAnalytics.track(SendEvents.send_select_recipient_contacts, {
      contactsPermissionStatus: status,
      phoneNumberVerified,
    })
    if (!phoneNumberVerified) setDialog('connect')
    else if (status === 'blocked') setDialog('enable')
    else if (status === 'granted') onContactsPermissionGranted()
    else if (status === 'denied') await ask()
    else {
      Logger.error(
        'SelectRecipientButtons/onPressContacts',
        `Unexpected contacts permission status: ${status}`
      )
      dispatch(showError(ErrorMessages.IMPORT_CONTACTS_FAILED))
    }
  }

  const connect = () => {
    AppAnalytics.track(SendEvents.send_phone_number_modal_connect)
    willConnect.current = true
    setDialog(undefined)
  }
  const onConnectDialogHide = () => {
    if (willConnect.current) navigate(Screens.VerificationStartScreen)
    willConnect.current = false
  }
  const openSettings = () => {
    AppAnalytics.track(SendEvents.send_contacts_modal_settings)
    setDialog(undefined)
    void navigateToPhoneSettings()
  }
  const dismiss = () => {
    AppAnalytics.track(
      dialog === 'connect'
        ? SendEvents.send_phone_number_modal_dismiss
        : SendEvents.send_contacts_modal_dismiss
    )
    setDialog(undefined)
  }
  const dismissable = {
    secondaryActionText: t('dismiss'),
    secondaryActionPress: dismiss,
    onBackgroundPress: dismiss,
  }

  return (
    <>
      <SelectRecipientButton
        icon={<Social />}
        showCheckmark={phoneNumberVerified && permission.result === 'granted'}
        title={t('sendSelectRecipient.invite.title')}
        subtitle={t('sendSelectRecipient.invite.subtitle')}
        onPress={onPress}
        testID="SelectRecipient/Contacts"
      />
      <Dialog
        {...dismissable}
        isVisible={dialog === 'connect'}
        title={t('sendSelectRecipient.connectPhoneNumberModal.title')}
        actionText={t('connect')}
        actionPress={connect}
        onDialogHide={onConnectDialogHide}
        testID="SelectRecipient/PhoneNumberModal"
      >
        {t('sendSelectRecipient.connectPhoneNumberModal.description')}
      </Dialog>
      <Dialog
        {...dismissable}
        isVisible={dialog === 'enable'}
        title={t('sendSelectRecipient.enableContactsModal.title')}
        actionText={t('settings')}
        actionPress={openSettings}
        testID="SelectRecipient/ContactsModal"
      >
        {t('sendSelectRecipient.enableContactsModal.description')}
      </Dialog>
    </>
  )
}
