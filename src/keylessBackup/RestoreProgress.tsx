import type BigNumber from 'bignumber.js'
import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { KeylessBackupEvents } from 'src/analytics/Events'
import CurrencyDisplay from 'src/components/connected/CurrencyDisplay'
import Dialog from 'src/components/Dialog'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import Trans from 'src/i18n/Trans'
import GreenLoadingSpinner from 'src/icons/GreenLoadingSpinner'
import GreenLoadingSpinnerToCheck from 'src/icons/GreenLoadingSpinnerToCheck'
import Help from 'src/icons/Help'
import RedLoadingSpinnerToInfo from 'src/icons/RedLoadingSpinnerToInfo'
import ProgressView, { UnexpectedStatus } from 'src/keylessBackup/ProgressView'
import { keylessBackupStatusSelector } from 'src/keylessBackup/selectors'
import { keylessBackupAcceptZeroBalance, keylessBackupBail } from 'src/keylessBackup/slice'
import { KeylessBackupStatus } from 'src/keylessBackup/types'
import { useDollarsToLocalAmount, useLocalCurrencyCode } from 'src/localCurrency/hooks'
import TopBarTextButton from 'src/navigator/headers/TopBarTextButton'
import { navigate, navigateClearingStack } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { goToNextOnboardingScreen, onboardingPropsSelector } from 'src/onboarding/steps'
import {
  positionsFetchedAtSelector,
  totalPositionsBalanceUsdSelector,
} from 'src/positions/selectors'
import { useFeatureGate } from 'src/statsig/hooks'
import { StatsigFeatureGates } from 'src/statsig/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { useTotalHasGaps, useTotalTokenBalance } from 'src/tokens/hooks'
import { Currency } from 'src/web3/currencies'

export default function RestoreProgress({ status }: { status: KeylessBackupStatus }) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const onboardingProps = useSelector(onboardingPropsSelector)
  const showsApple = useFeatureGate(StatsigFeatureGates.SHOW_APPLE_IN_CAB)

  const goOn = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_restore_completed_continue)
    goToNextOnboardingScreen({ firstScreenInCurrentStep: Screens.ImportSelect, onboardingProps })
  }
  const tryAgain = () => {
    dispatch(keylessBackupBail())
    AppAnalytics.track(KeylessBackupEvents.cab_restore_failed_try_again, {
      keylessBackupStatus: status,
    })
    navigate(Screens.ImportSelect)
  }
  const createNewWallet = () => {
    dispatch(keylessBackupBail())
    AppAnalytics.track(KeylessBackupEvents.cab_restore_failed_create_new_wallet, {
      keylessBackupStatus: status,
    })
    // After a restart Welcome isn't on the stack, and going back from it would end on this screen, now empty.
    navigateClearingStack(Screens.Welcome)
  }

  switch (status) {
    case KeylessBackupStatus.InProgress:
      return (
        <ProgressView
          picture={<GreenLoadingSpinner />}
          title={t('keylessBackupStatus.restore.inProgress.title')}
        />
      )
    case KeylessBackupStatus.RestoreZeroBalance:
      return <EmptyWalletQuestion />
    case KeylessBackupStatus.Completed:
      return (
        <ProgressView
          picture={<GreenLoadingSpinnerToCheck />}
          title={t('keylessBackupStatus.restore.completed.title')}
          body={<RestoredBalance />}
          buttons={[
            { text: t('continue'), onPress: goOn, testID: 'KeylessBackupProgress/Continue' },
          ]}
        />
      )
    case KeylessBackupStatus.Failed:
      return (
        <ProgressView
          picture={<RedLoadingSpinnerToInfo />}
          title={t('keylessBackupStatus.restore.failed.title')}
          body={t('keylessBackupStatus.restore.failed.body')}
          buttons={[
            {
              text: t('keylessBackupStatus.restore.failed.tryAgain'),
              onPress: tryAgain,
              testID: 'KeylessBackupProgress/RestoreFailedTryAgain',
            },
            {
              text: t('keylessBackupStatus.restore.failed.createNewWallet'),
              onPress: createNewWallet,
              testID: 'KeylessBackupProgress/RestoreFailedCreateNewWallet',
            },
          ]}
        />
      )
    case KeylessBackupStatus.NotFound:
      return (
        <ProgressView
          picture={<Help size={60} color={Colors.gray4} />}
          title={t('keylessBackupStatus.restore.notFound.title')}
          body={
            <>
              {showsApple && `${t('signInWithEmail.sameAccount')}\n\n`}
              <Trans i18nKey="keylessBackupStatus.restore.notFound.body">
                <Text style={typeScale.labelSemiBoldMedium} />
              </Trans>
            </>
          }
          buttons={[
            {
              text: t('keylessBackupStatus.restore.notFound.tryAgain'),
              onPress: tryAgain,
              testID: 'KeylessBackupProgress/RestoreNotFoundTryAgain',
            },
            {
              text: t('keylessBackupStatus.restore.notFound.createNewWallet'),
              onPress: createNewWallet,
              testID: 'KeylessBackupProgress/RestoreNotFoundCreateNewWallet',
            },
          ]}
        />
      )
    default:
      return <UnexpectedStatus status={status} />
  }
}

/** In the header, once the restore has failed. */
export function RestoreHelp() {
  const { t } = useTranslation()
  const status = useSelector(keylessBackupStatusSelector)
  const askForHelp = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_restore_failed_help)
    navigate(Screens.SupportContact)
  }
  if (status !== KeylessBackupStatus.Failed) return null
  return (
    <TopBarTextButton
      title={t('keylessBackupStatus.restore.failed.help')}
      onPress={askForHelp}
      testID="Header/KeylessBackupRestoreHelp"
    />
  )
}

function InLocalCurrency({ value }: { value: BigNumber.Value }) {
  const localAmount = { value, currencyCode: useLocalCurrencyCode(), exchangeRate: '1' }
  return <CurrencyDisplay amount={{ value, currencyCode: Currency.Dollar, localAmount }} />
}

/** Says nothing before everything has been read: money that only can't be seen yet would seem lost. */
function RestoredBalance() {
  const { t } = useTranslation()
  const tokens = useTotalTokenBalance()
  const positions = useDollarsToLocalAmount(useSelector(totalPositionsBalanceUsdSelector))
  const hasGaps = useTotalHasGaps()
  const showsPositions = useFeatureGate(StatsigFeatureGates.SHOW_POSITIONS)
  const positionsAreRead = !!useSelector(positionsFetchedAtSelector) || !showsPositions
  if (!tokens || hasGaps || !positionsAreRead) return null
  const total = tokens.plus(positions ?? 0)
  if (!total.gt(0)) return t('keylessBackupStatus.restore.completed.bodyZeroBalance')
  return (
    <Trans i18nKey="keylessBackupStatus.restore.completed.bodyBalance">
      <InLocalCurrency value={total} />
    </Trans>
  )
}

function EmptyWalletQuestion() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const accept = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_restore_zero_balance_accept)
    dispatch(keylessBackupAcceptZeroBalance())
  }
  const bail = () => {
    AppAnalytics.track(KeylessBackupEvents.cab_restore_zero_balance_bail)
    dispatch(keylessBackupBail())
  }
  return (
    <ScreenLayout>
      <Dialog
        isVisible
        title={
          <Trans i18nKey="importExistingKey.emptyWalletDialog.title">
            <InLocalCurrency value={0} />
          </Trans>
        }
        actionText={t('importExistingKey.emptyWalletDialog.action')}
        actionPress={accept}
        secondaryActionText={t('goBack')}
        secondaryActionPress={bail}
        testID="ConfirmUseAccountDialog"
      >
        {t('importExistingKey.emptyWalletDialog.description')}
      </Dialog>
    </ScreenLayout>
  )
}
