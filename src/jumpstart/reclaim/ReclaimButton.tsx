import { useIsFocused } from '@react-navigation/native'
import { useEffect, useRef } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import BottomSheet from 'src/components/BottomSheet'
import type { BottomSheetHandle } from 'src/components/BottomSheetBase'
import Button, { BtnSizes } from 'src/components/Button'
import EstimatedNetworkFee from 'src/components/connected/EstimatedNetworkFee'
import DataFieldWithCopy from 'src/components/DataFieldWithCopy'
import Text from 'src/components/Text'
import Checkmark from 'src/icons/Checkmark'
import Logo from 'src/images/Logo'
import type { ReclaimControls } from 'src/jumpstart/reclaim/useReclaim'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import AnotherPaymentFirst, {
  useWaitsForAnother,
} from 'src/transactions/sending/AnotherPaymentFirst'

/** Takes the money of a link back, once the user has confirmed it in a sheet. */
export default function ReclaimButton({ reclaim }: { reclaim: ReclaimControls }) {
  const { networkId, status, reclaimTx, isClaimed, isTakenBack, isBusy, isPossible } = reclaim
  const { t } = useTranslation()
  const sheet = useRef<BottomSheetHandle>(null)
  const waitsForAnother = useWaitsForAnother()

  // A sheet lies over all screens, and would hide the one that asks for the PIN.
  const mustClose = !useIsFocused() || status === 'success' || status === 'error'
  useEffect(() => {
    if (mustClose) sheet.current?.close()
  }, [mustClose])

  const open = () => {
    reclaim.begin()
    sheet.current?.snapToIndex(0)
  }

  return (
    <>
      <Button
        text={isClaimed ? t(isTakenBack ? 'reclaimed' : 'claimed') : t('reclaim')}
        icon={isClaimed ? <Checkmark width={24} height={24} color={Colors.white} /> : undefined}
        iconPositionLeft={false}
        onPress={open}
        size={BtnSizes.FULL}
        showLoading={isBusy}
        disabled={!isPossible}
        testID="JumpstartContent/ReclaimButton"
      />
      <BottomSheet
        forwardedRef={sheet}
        accessibilityLabel={t('confirmTransaction')}
        testId="ReclaimBottomSheet"
      >
        <View style={styles.sheet}>
          <View style={styles.logo} aria-hidden>
            <Logo size={24} />
          </View>
          <Text accessibilityRole="header" style={styles.title}>
            {t('confirmTransaction')}
          </Text>
          <Text style={styles.text}>{t('jumpstartReclaim.description')}</Text>
          {reclaimTx && (
            <>
              <DataFieldWithCopy
                label={t('walletConnectRequest.transactionDataLabel')}
                value={JSON.stringify(reclaimTx)}
                copySuccessMessage={t('walletConnectRequest.transactionDataCopied')}
                testID="JumpstarReclaimBottomSheet/RequestPayload"
              />
              <EstimatedNetworkFee
                isLoading={false}
                networkId={networkId}
                transactions={[reclaimTx]}
              />
            </>
          )}
          {waitsForAnother && <AnotherPaymentFirst screen="ReclaimBottomSheet" />}
          <Button
            text={t('confirm')}
            onPress={reclaim.handleConfirmReclaim}
            size={BtnSizes.FULL}
            showLoading={isBusy || reclaim.isOutdated}
            disabled={reclaim.isOutdated || !isPossible}
          />
        </View>
      </BottomSheet>
    </>
  )
}

const styles = StyleSheet.create({
  sheet: { gap: Spacing.Regular16 },
  logo: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderRadius: 20,
    borderColor: Colors.gray2,
    backgroundColor: Colors.white,
  },
  title: typeScale.titleSmall,
  text: typeScale.bodySmall,
})
