import type { NativeStackScreenProps } from '@react-navigation/native-stack'
import { useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { JumpstartEvents } from 'src/analytics/Events'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes, BtnTypes } from 'src/components/Button'
import DataFieldWithCopy from 'src/components/DataFieldWithCopy'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import QRCode from 'src/icons/QRCode'
import Share from 'src/icons/Share'
import LeaveButton from 'src/jumpstart/send/LeaveButton'
import { inUsd } from 'src/jumpstart/sendProperties'
import { JumpstartShareOrigin } from 'src/jumpstart/types'
import { useTokenOrLog } from 'src/jumpstart/useTokenOrLog'
import { emptyHeader } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { share } from 'src/platform/share'
import StyledQRCode from 'src/qrcode/StyledQRCode'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { ensureError } from 'src/utils/ensureError'
import { Logger } from 'src/utils/Logger'

type Props = NativeStackScreenProps<StackParamList, Screens.JumpstartShareLink>

const { MainScreen, QrScreen } = JumpstartShareOrigin

/** The only place that ever shows the link: the app keeps no copy. */
export default function JumpstartShareLink({ route }: Props) {
  const { tokenId, link, sendAmount } = route.params
  const { t } = useTranslation()
  const token = useTokenOrLog(tokenId, 'JumpstartShareLink')
  const qrSheet = useRef<BottomSheetHandle>(null)

  if (!token) return null
  const { networkId, symbol: tokenSymbol } = token
  const properties = { tokenId, networkId, amountInUsd: inUsd(sendAmount, token).toFixed() }

  const shareLink = async (origin: JumpstartShareOrigin) => {
    AppAnalytics.track(JumpstartEvents.jumpstart_share_link, { ...properties, origin })
    qrSheet.current?.close()
    const result = await share
      .text(
        t('jumpstartShareLinkScreen.shareMessage', { link, tokenAmount: sendAmount, tokenSymbol })
      )
      .catch((error) => ({ error: ensureError(error).message }))
    if ('action' in result && result.action === 'copied') {
      Logger.showMessage(t('jumpstartShareLinkScreen.linkCopiedMessage'))
    }
    AppAnalytics.track(JumpstartEvents.jumpstart_share_link_result, { ...result, ...properties })
  }
  const showQrCode = () => {
    AppAnalytics.track(JumpstartEvents.jumpstart_show_QR, properties)
    qrSheet.current?.snapToIndex(0)
  }
  const linkField = (origin: JumpstartShareOrigin, testID: string) => (
    <DataFieldWithCopy
      label={t('jumpstartShareLinkScreen.linkLabel')}
      value={link}
      copySuccessMessage={t('jumpstartShareLinkScreen.linkCopiedMessage')}
      onCopy={() =>
        AppAnalytics.track(JumpstartEvents.jumpstart_copy_link, { ...properties, origin })
      }
      testID={testID}
    />
  )
  const shareButton = {
    text: t('jumpstartShareLinkScreen.ctaShare'),
    icon: <Share size={24} color={Colors.white} />,
    iconPositionLeft: false,
    size: BtnSizes.FULL,
  }

  return (
    <>
      <ScreenLayout contentStyle={styles.content}>
        <Text accessibilityRole="header" style={styles.title}>
          {t('jumpstartShareLinkScreen.title')}
        </Text>
        <Text style={styles.text}>
          {t('jumpstartShareLinkScreen.description', { tokenSymbol })}
        </Text>
        {linkField(MainScreen, 'JumpstartShareLink/LiveLink')}
        <View style={styles.buttons}>
          <Button
            {...shareButton}
            onPress={() => shareLink(MainScreen)}
            style={styles.button}
            touchableStyle={styles.narrow}
          />
          <Button
            text={t('jumpstartShareLinkScreen.ctaScanQRCode')}
            icon={<QRCode />}
            iconPositionLeft={false}
            type={BtnTypes.SECONDARY}
            size={BtnSizes.FULL}
            onPress={showQrCode}
            style={styles.button}
            touchableStyle={styles.narrow}
          />
        </View>
      </ScreenLayout>
      <BottomSheet
        forwardedRef={qrSheet}
        accessibilityLabel={t('jumpstartShareLinkScreen.qrCodeBottomSheet.title')}
        testId="JumpstartShareLink/QRCodeBottomSheet"
      >
        <View style={styles.sheet}>
          <View style={styles.code} testID="QRCode" aria-hidden>
            <StyledQRCode value={link} size={160} />
          </View>
          <Text accessibilityRole="header" style={styles.sheetTitle}>
            {t('jumpstartShareLinkScreen.qrCodeBottomSheet.title')}
          </Text>
          <Text style={styles.sheetText}>
            {t('jumpstartShareLinkScreen.qrCodeBottomSheet.description')}
          </Text>
          {linkField(QrScreen, 'JumpstartShareLink/QRCodeBottomSheet/LiveLink')}
          <Button {...shareButton} onPress={() => shareLink(QrScreen)} />
        </View>
      </BottomSheet>
    </>
  )
}

JumpstartShareLink.navigationOptions = {
  ...emptyHeader,
  gestureEnabled: false,
  headerLeft: () => <LeaveButton />,
}

const styles = StyleSheet.create({
  content: {
    gap: Spacing.Regular16,
    paddingHorizontal: Spacing.Thick24,
    paddingBottom: Spacing.Thick24,
  },
  title: typeScale.titleMedium,
  text: typeScale.bodySmall,
  // One above the other where their words would not fit.
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: Spacing.Smallest8 },
  button: { flexGrow: 1, flexBasis: 160 },
  narrow: { paddingHorizontal: Spacing.Smallest8 },
  sheet: { gap: Spacing.Regular16 },
  code: { alignSelf: 'center' },
  sheetTitle: { ...typeScale.titleSmall, textAlign: 'center' },
  sheetText: { ...typeScale.bodySmall, color: Colors.gray4, textAlign: 'center' },
})
