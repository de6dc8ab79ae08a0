/*
 * Takes a recovery phrase, formats it as it is edited and submits it with importBackupPhrase; the
 * selector isRestoringSelector tells the screen that the import is running. The phrase lives in
 * local state, but the question about a seemingly empty wallet lives in the route's params, so the
 * import can raise it from outside the component. Confirming that question submits the phrase
 * again with useEmptyWallet set, and refusing it leaves the phrase in the field. While an import
 * runs, the field is replaced by a progress view, and Restore and Cancel are disabled.
 */
import { useFocusEffect } from '@react-navigation/native'
import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import type { Dispatch } from '@reduxjs/toolkit'
import { useCallback, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { Keyboard, StyleSheet } from 'react-native'
import { cancelCreateOrRestoreAccount } from 'src/account/actions'
import { hideAlert } from 'src/alert/slice'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { ToggleableOnboardingFeatures } from 'src/buildFeatures'
import Button, { BtnSizes } from 'src/components/Button'
import CurrencyDisplay from 'src/components/connected/CurrencyDisplay'
import Dialog from 'src/components/Dialog'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import { ONBOARDING_FEATURES_ENABLED } from 'src/config'
import Trans from 'src/i18n/Trans'
import { importBackupPhrase } from 'src/import/actions'
import RecoveryPhraseInput, { RecoveryPhraseInputStatus } from 'src/import/RecoveryPhraseInput'
import { isRestoringSelector } from 'src/import/selectors'
import { useLocalCurrencyCode } from 'src/localCurrency/hooks'
import { nuxNavigationOptions } from 'src/navigator/headers/presets'
import { navigate, navigateClearingStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { isAppConnected } from 'src/networkInfo/selectors'
import TopBarTextButtonOnboarding from 'src/onboarding/TopBarTextButtonOnboarding'
import { useDispatch, useSelector } from 'src/store/hooks'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { useBackHandler } from 'src/utils/useBackHandler'
import { useOnMount } from 'src/utils/useOnMount'
import { Currency } from 'src/web3/currencies'
import { normalizeMnemonic } from 'src/web3/keyDerivation'
import {
  countMnemonicWords,
  formatBackupPhraseOnEdit,
  isValidBackupPhrase,
} from 'src/web3/mnemonic'

type Props = NativeStackScreenProps<StackParamList, Screens.ImportWallet>

/** Where the user enters the recovery phrase of their wallet. */
export default function ImportWallet({ navigation, route }: Props) {
  // Without params the field keeps its text and no dialog shows. isBalanceUnknown changes only the
  // dialog's wording, not what its buttons do.
  const { clean, showZeroBalanceModal = false, isBalanceUnknown = false } = route.params ?? {}
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const isImporting = useSelector(isRestoringSelector)
  const isConnected = useSelector(isAppConnected)
  const localCurrencyCode = useLocalCurrencyCode()
  const [phrase, setPhrase] = useState('')

  const formatAndSetBackupPhrase = (text: string) => {
    // An error about the previous attempt, such as the one that names the wrong words, no longer
    // fits once the text changes.
    dispatch(hideAlert())
    const edited = formatBackupPhraseOnEdit(text)
    const wordCount = countMnemonicWords(edited)
    // Compares with the phrase of the current render, so it has to be worked out from the old
    // text. Going from 3 words to 4 reports a count of 4 and a change of 1, deleting a word
    // reports -1, and edits within a word report nothing.
    const wordCountChange = wordCount - countMnemonicWords(phrase)
    if (wordCountChange !== 0) {
      AppAnalytics.track(OnboardingEvents.wallet_import_phrase_updated, {
        wordCount,
        wordCountChange,
      })
    }
    setPhrase(edited)
  }

  const onPressRestore = () => {
    // Both the Restore button and the dialog's confirmation end up here. The open dialog is what
    // tells them apart: only then has the user accepted a wallet in which nothing was found.
    const useEmptyWallet = showZeroBalanceModal
    Keyboard.dismiss()
    dispatch(hideAlert())
    const mnemonic = normalizeMnemonic(phrase)
    // Shows the phrase in the form in which it is submitted.
    setPhrase(mnemonic)
    // Closes the dialog and takes the consent back, so a later press of Restore counts as a first
    // attempt and may ask again.
    navigation.setParams({ showZeroBalanceModal: false })
    AppAnalytics.track(OnboardingEvents.wallet_import_submit, {
      useEmptyWallet,
      recoveryPhraseWordCount: countMnemonicWords(mnemonic),
    })
    dispatch(importBackupPhrase(mnemonic, useEmptyWallet))
  }

  const onPressTryAnotherKey = () => {
    AppAnalytics.track(OnboardingEvents.wallet_import_cancel)
    // Lowers only the flags and leaves the phrase alone, so the user can correct it or submit it
    // again.
    navigation.setParams({ clean: false, showZeroBalanceModal: false })
  }

  // Empties the field once per request. Lowering clean afterwards keeps a later return to this
  // screen from wiping what was typed since; the new param also makes the effect run again, which
  // then ends at the first line.
  const checkCleanBackupPhrase = useCallback(() => {
    if (!clean) return
    setPhrase('')
    navigation.setParams({ clean: false })
  }, [clean, navigation])
  useFocusEffect(checkCleanBackupPhrase)

  useOnMount(() => AppAnalytics.track(OnboardingEvents.wallet_import_start))

  // An import that has begun goes on to its end; leaving it would lead to two places at once.
  useBackHandler(() => {
    // Returning true swallows the press. During an import, routes ending in [ImportWallet] or
    // [ImportWallet, A] swallow it, while [ImportWallet, A, B] lets B go back to A.
    const { routes } = navigation.getState()
    // This screen stays below the steps that follow, which may go back to one another but not to it.
    if (isImporting) return routes.slice(-2).some(({ key }) => key === route.key)
    // With nothing below this screen, or with another screen on top, the press is left to whoever
    // handles it next.
    if (routes.length === 1 || !navigation.isFocused()) return false
    handleNavigateBack(dispatch)
    return true
  }, [isImporting])
  // Runs again when isImporting changes, since the header holds the button as it was when the
  // options were set; without that, Cancel would stay enabled during an import.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => (
        <TopBarTextButtonOnboarding
          title={t('cancel')}
          onPress={() => handleNavigateBack(dispatch)}
          disabled={isImporting}
          titleStyle={isImporting && styles.disabled}
        />
      ),
    })
  }, [navigation, t, isImporting, dispatch])

  // The app has no prices yet, and an amount of zero needs none.
  const nothing = {
    value: 0,
    currencyCode: Currency.Dollar,
    localAmount: { value: 0, currencyCode: localCurrencyCode, exchangeRate: '1' },
  }
  // isValidBackupPhrase serves twice: it enables Restore, and it tells the field whether a
  // clipboard text is worth offering.
  return (
    <ScreenLayout
      isUnderHeader
      contentStyle={styles.content}
      footer={
        <Button
          text={t('restore')}
          size={BtnSizes.FULL}
          onPress={onPressRestore}
          disabled={isImporting || !isConnected || !isValidBackupPhrase(phrase)}
          testID="ImportWalletButton"
        />
      }
    >
      <Text style={styles.title} accessibilityRole="header">
        {t('importExistingKey.title')}
      </Text>
      <RecoveryPhraseInput
        status={
          isImporting ? RecoveryPhraseInputStatus.Processing : RecoveryPhraseInputStatus.Inputting
        }
        inputValue={phrase}
        inputPlaceholder={t('importExistingKey.keyPlaceholder')}
        onInputChange={formatAndSetBackupPhrase}
        shouldShowClipboard={isValidBackupPhrase}
      />
      <Text style={styles.text}>{t('importExistingKey.descriptionV1_90')}</Text>
      <Dialog
        isVisible={showZeroBalanceModal}
        title={
          isBalanceUnknown ? (
            t('importExistingKey.unreadWalletDialog.title')
          ) : (
            <Trans i18nKey="importExistingKey.emptyWalletDialog.title">
              <CurrencyDisplay amount={nothing} />
            </Trans>
          )
        }
        actionText={t('importExistingKey.emptyWalletDialog.action')}
        actionPress={onPressRestore}
        secondaryActionText={t('goBack')}
        secondaryActionPress={onPressTryAnotherKey}
        testID="ConfirmUseAccountDialog"
      >
        {isBalanceUnknown
          ? t('importExistingKey.unreadWalletDialog.description')
          : t('importExistingKey.emptyWalletDialog.description')}
      </Dialog>
    </ScreenLayout>
  )
}

// The swipe is off because it would leave the screen without passing through handleNavigateBack or
// the check for a running import.
ImportWallet.navigationOptions = {
  ...nuxNavigationOptions,
  gestureEnabled: false,
} satisfies NativeStackNavigationOptions

/**
 * Shared by Cancel and the back button. With cloud backup the user returns to ImportSelect and the
 * restore attempt stays open; without it the attempt is cancelled and the stack cleared, so going
 * back from Welcome can't reach this screen.
 */
function handleNavigateBack(dispatch: Dispatch) {
  if (ONBOARDING_FEATURES_ENABLED[ToggleableOnboardingFeatures.CloudBackupRestore]) {
    navigate(Screens.ImportSelect)
  } else {
    dispatch(cancelCreateOrRestoreAccount())
    navigateClearingStack(Screens.Welcome)
  }
  AppAnalytics.track(OnboardingEvents.restore_account_cancel)
}

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
  title: { ...typeScale.titleSmall, textAlign: 'center', marginBottom: Spacing.Thick24 },
  text: { ...typeScale.bodySmall, textAlign: 'center', marginTop: Spacing.Regular16 },
  disabled: { opacity: 0.5 },
})
