import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useTranslation } from 'react-i18next'
import RedLoadingSpinnerToInfo from 'src/icons/RedLoadingSpinnerToInfo'
import ProgressView from 'src/keylessBackup/ProgressView'
import RestoreProgress, { RestoreHelp } from 'src/keylessBackup/RestoreProgress'
import SetupProgress, { SetupTitle } from 'src/keylessBackup/SetupProgress'
import { keylessBackupStatusSelector } from 'src/keylessBackup/selectors'
import { keylessBackupFailed, keylessBackupPinAgreed } from 'src/keylessBackup/slice'
import { isOnboardingSetup, KeylessBackupFlow, KeylessBackupStatus } from 'src/keylessBackup/types'
import { emptyHeader } from 'src/navigator/headers/presets'
import type { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { useDispatch, useSelector } from 'src/store/hooks'
import { useBackHandler } from 'src/utils/useBackHandler'

type Props = NativeStackScreenProps<StackParamList, Screens.KeylessBackupProgress>

/** Follows the set-up or the restore to its end. Only its buttons lead away. */
export default function KeylessBackupProgress({ route, navigation }: Props) {
  const { keylessBackupFlow, origin } = route.params
  const status = useSelector(keylessBackupStatusSelector)
  useBackHandler(() => navigation.isFocused())

  if (status === KeylessBackupStatus.PinRefused) return <PinQuestion />
  return keylessBackupFlow === KeylessBackupFlow.Restore ? (
    <RestoreProgress status={status} />
  ) : (
    <SetupProgress status={status} origin={origin} />
  )
}

function PinQuestion() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  return (
    <ProgressView
      picture={<RedLoadingSpinnerToInfo />}
      title={t('pinInputCanceled')}
      buttons={[
        {
          text: t('retryVerification'),
          onPress: () => dispatch(keylessBackupPinAgreed()),
          testID: 'KeylessBackupProgress/EnterPin',
        },
        {
          text: t('cancel'),
          onPress: () => dispatch(keylessBackupFailed()),
          testID: 'KeylessBackupProgress/GiveUp',
        },
      ]}
    />
  )
}

KeylessBackupProgress.navigationOptions = ({
  route: { params },
}: Pick<Props, 'route'>): NativeStackNavigationOptions => ({
  ...emptyHeader,
  // Who swiped back and proved another number would be told of the first one's backup as complete.
  gestureEnabled: false,
  ...(isOnboardingSetup(params) && { headerTitle: () => <SetupTitle /> }),
  ...(params.keylessBackupFlow === KeylessBackupFlow.Restore && {
    headerRight: () => <RestoreHelp />,
  }),
})
