import { type RefObject, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { nameSelector } from 'src/account/selectors'
import Button from 'src/components/Button'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import Text from 'src/components/Text'
import ExchangesBottomSheet from 'src/fiatExchanges/ExchangesBottomSheet'
import type { ExternalExchange } from 'src/fiatExchanges/types'
import Trans from 'src/i18n/Trans'
import CopyIcon from 'src/icons/CopyIcon'
import StyledQRCode from 'src/qrcode/StyledQRCode'
import type { QrDrawing } from 'src/qrcode/types'
import { useQRContent } from 'src/qrcode/useQRContent'
import { useMultichainFeatures } from 'src/statsig/hooks'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale, wholeAddress } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { copyAddress } from 'src/web3/copyAddress'
import { NETWORK_NAMES } from 'src/web3/networkNames'
import { walletAddressSelector } from 'src/web3/selectors'

interface Props {
  qrSvgRef: RefObject<QrDrawing | null>
  onPressCopy?: () => void
  /** With any, a link to their list takes the place of the list of networks. */
  exchanges?: ExternalExchange[]
  onPressInfo?: () => void
  onCloseBottomSheet?: () => void
  onPressExchange?: (exchange: ExternalExchange) => void
}

/** The wallet's address, to be scanned, read or copied. */
export default function QRCodeDisplay({
  qrSvgRef,
  onPressCopy,
  exchanges = [],
  onPressInfo,
  onCloseBottomSheet,
  onPressExchange,
}: Props) {
  const { t } = useTranslation()
  const { width } = useWindowDimensions()
  const address = useSelector(walletAddressSelector) ?? ''
  const name = useSelector(nameSelector)
  const content = useQRContent({ address })
  const [isSheetOpen, setIsSheetOpen] = useState(false)

  const copy = () => {
    onPressCopy?.()
    void copyAddress(address)
  }
  const openSheet = () => {
    onPressInfo?.()
    setIsSheetOpen(true)
  }
  const closeSheet = () => {
    onCloseBottomSheet?.()
    setIsSheetOpen(false)
  }
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        <View style={styles.middle}>
          <View role="img" accessibilityLabel={t('myCode')} testID="QRCode">
            {/* The code itself takes half the width; the rest is its border. */}
            <StyledQRCode value={content} size={0.64 * width} svgRef={qrSvgRef} />
          </View>
          {!!name && (
            <Text style={styles.name} numberOfLines={1} testID="displayName">
              {name}
            </Text>
          )}
          <Text style={[styles.address, wholeAddress]} selectable testID="address">
            {address}
          </Text>
          <Button
            text={t('fiatExchangeFlow.exchange.copyAddress')}
            icon={<CopyIcon color={Colors.white} />}
            iconPositionLeft={false}
            iconMargin={Spacing.Small12}
            onPress={copy}
            testID="copyButton"
          />
        </View>
        {exchanges.length ? (
          <Text style={styles.information}>
            <Trans i18nKey="fiatExchangeFlow.exchange.informationText">
              <Text
                accessibilityRole="link"
                style={styles.link}
                onPress={openSheet}
                testID="bottomSheetLink"
              />
            </Trans>
          </Text>
        ) : (
          <SupportedNetworks />
        )}
      </ScrollView>
      <ExchangesBottomSheet
        isVisible={isSheetOpen}
        exchanges={exchanges}
        onClose={closeSheet}
        onExchangeSelected={onPressExchange}
      />
    </>
  )
}

function SupportedNetworks() {
  const networks = useMultichainFeatures()
    .showBalances.map((id) => NETWORK_NAMES[id])
    .join(', ')
  return (
    <InLineNotification
      variant={NotificationVariant.Info}
      description={
        <Trans i18nKey="fiatExchangeFlow.exchange.informational" values={{ networks }}>
          <Text style={typeScale.labelSemiBoldXSmall} />
        </Trans>
      }
      testID="supportedNetworksNotification"
    />
  )
}

const styles = StyleSheet.create({
  page: { flexGrow: 1, padding: Spacing.Regular16, gap: Spacing.Thick24 },
  middle: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.Regular16 },
  name: { ...typeScale.labelSemiBoldLarge, maxWidth: '100%' },
  address: { ...typeScale.bodyMedium, color: Colors.gray4, textAlign: 'center', maxWidth: '70%' },
  information: { ...typeScale.bodySmall, color: Colors.gray4, textAlign: 'center' },
  link: { textDecorationLine: 'underline' },
})
