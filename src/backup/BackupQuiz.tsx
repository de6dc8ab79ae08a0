import type {
  NativeStackNavigationOptions,
  NativeStackScreenProps,
} from '@react-navigation/native-stack'
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { setBackupCompleted } from 'src/account/actions'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { OnboardingEvents } from 'src/analytics/Events'
import { BackQuizProgress } from 'src/analytics/types'
import CancelConfirm from 'src/backup/CancelConfirm'
import PhraseUnavailable from 'src/backup/PhraseUnavailable'
import { phraseProven } from 'src/backup/phraseProof'
import QuizzBottom from 'src/backup/QuizzBottom'
import { getShuffledWordSet, Mode } from 'src/backup/quiz'
import { useAccountKey } from 'src/backup/useAccountKey'
import DevSkipButton from 'src/components/connected/DevSkipButton'
import ScreenLayout from 'src/components/ScreenLayout'
import Text from 'src/components/Text'
import TextButton from 'src/components/TextButton'
import Touchable from 'src/components/Touchable'
import Trans from 'src/i18n/Trans'
import { translator } from 'src/i18n/translator'
import Backspace from 'src/icons/Backspace'
import CancelButton from 'src/navigator/headers/CancelButton'
import HeaderTitleWithSubtitle from 'src/navigator/headers/HeaderTitleWithSubtitle'
import { emptyHeader } from 'src/navigator/headers/presets'
import TopBarIconButton from 'src/navigator/headers/TopBarIconButton'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import type { StackParamList } from 'src/navigator/types'
import { textLength } from 'src/platform/textScaling'
import { useDispatch } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { Logger } from 'src/utils/Logger'

const TAG = 'backup/BackupQuiz'

/** How many words are offered at a time. */
const OFFERED = 6
const CHECK_MS = 1800

type Props = NativeStackScreenProps<StackParamList, Screens.BackupQuiz>

/** Has the user put the words of the recovery phrase in order, which takes having written them down. */
export default function BackupQuiz({ route, navigation }: Props) {
  const isAccountRemoval = route.params?.isAccountRemoval ?? false
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const { phrase, failure, tryAgain } = useAccountKey('BackupQuiz')
  const [mnemonicWords, setMnemonicWords] = useState<string[]>([])
  /** In order, each with the place that it was taken from. */
  const [userChosenWords, setUserChosenWords] = useState<{ word: string; index: number }[]>([])
  const [mode, setMode] = useState(Mode.Entering)

  const mnemonicLength = phrase?.split(' ').length ?? 0
  const isComplete = mnemonicLength > 0 && userChosenWords.length === mnemonicLength

  const onPressReset = () => {
    setMnemonicWords(phrase ? getShuffledWordSet(phrase) : [])
    setUserChosenWords([])
    setMode(Mode.Entering)
  }
  useEffect(onPressReset, [phrase])
  useEffect(() => {
    AppAnalytics.track(OnboardingEvents.backup_quiz_start)
  }, [])

  const onPressMnemonicWord = (word: string, index: number) => {
    setMnemonicWords(mnemonicWords.filter((_, place) => place !== index))
    setUserChosenWords([...userChosenWords, { word, index }])
    AppAnalytics.track(OnboardingEvents.backup_quiz_progress, {
      action: BackQuizProgress.word_chosen,
    })
  }

  const onPressBackspace = () => {
    const last = userChosenWords.at(-1)
    if (!last) return
    setMnemonicWords([
      ...mnemonicWords.slice(0, last.index),
      last.word,
      ...mnemonicWords.slice(last.index),
    ])
    setUserChosenWords(userChosenWords.slice(0, -1))
    AppAnalytics.track(OnboardingEvents.backup_quiz_progress, {
      action: BackQuizProgress.backspace,
    })
  }

  const afterCheck = useEffectEvent(() => {
    if (userChosenWords.map(({ word }) => word).join(' ') !== phrase) {
      Logger.debug(TAG, 'Backup quiz failed, reseting words')
      setMode(Mode.Failed)
      AppAnalytics.track(OnboardingEvents.backup_quiz_incorrect)
      return
    }
    Logger.debug(TAG, 'Backup quiz passed')
    dispatch(setBackupCompleted())
    if (isAccountRemoval) phraseProven()
    navigate(Screens.BackupComplete, { isAccountRemoval })
    AppAnalytics.track(OnboardingEvents.backup_quiz_complete)
  })

  useEffect(() => {
    if (mode !== Mode.Checking) return
    const timer = setTimeout(afterCheck, CHECK_MS)
    return () => clearTimeout(timer)
  }, [mode])

  const places = Array.from({ length: mnemonicLength }, (_, index) => index + 1)
  const ordinals = t('ordinals', { returnObjects: true })
  const canTakeBack = mode === Mode.Entering && userChosenWords.length > 0
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        canTakeBack && (
          <TopBarIconButton
            icon={<Backspace color={Colors.accent} />}
            onPress={onPressBackspace}
            accessibilityLabel={t('delete')}
          />
        ),
    })
  })

  return (
    <ScreenLayout
      staysAtEnd
      contentStyle={styles.content}
      footer={
        isComplete && ( // an empty footer would take room from the words
          <QuizzBottom isQuizComplete mode={mode} onPressSubmit={() => setMode(Mode.Checking)} />
        )
      }
    >
      <DevSkipButton
        nextScreen={Screens.BackupComplete}
        onSkip={() => {
          Logger.debug(TAG, 'Skipping backup quiz')
          dispatch(setBackupCompleted())
        }}
      />
      {failure && <PhraseUnavailable failure={failure} onTryAgain={tryAgain} />}
      <View style={styles.words} role="list">
        {places.map((place) => {
          const word = userChosenWords[place - 1]?.word
          return (
            <View key={place} role="listitem" style={[styles.slot, !!word && styles.filled]}>
              <Text
                style={[styles.slotText, !!word && styles.filledText]}
                testID={`selected-word-${place - 1}`}
              >
                {word ?? place}
              </Text>
            </View>
          )
        })}
      </View>
      {mode === Mode.Failed && (
        <TextButton onPress={onPressReset} containerStyle={styles.reset}>
          {t('reset')}
        </TextButton>
      )}
      {mnemonicLength > 0 && !isComplete && (
        <Text style={styles.question} accessibilityLiveRegion="polite">
          <Trans
            i18nKey="backupQuizWordCountV1_83"
            values={{ wordNumber: ordinals[userChosenWords.length + 1] }}
          >
            <Text style={styles.ordinal} />
          </Trans>
        </Text>
      )}
      <View style={styles.words}>
        {mnemonicWords.slice(0, OFFERED).map((word, index) => (
          <Touchable
            // A phrase may hold a word more than once.
            key={`${word} ${mnemonicWords.slice(0, index).filter((each) => each === word).length}`}
            onPress={() => onPressMnemonicWord(word, index)}
            borderRadius={100}
            style={styles.offer}
            testID={`backupQuiz/${word}`}
          >
            <Text style={styles.offerText}>{word}</Text>
          </Touchable>
        ))}
      </View>
    </ScreenLayout>
  )
}

export const navOptionsForQuiz = ({
  route,
}: Pick<Props, 'route'>): NativeStackNavigationOptions => ({
  ...emptyHeader,
  headerTitle: () => <HeaderTitleWithSubtitle title={translator.t('headerTitle')} />,
  headerLeft: () =>
    route.params?.isAccountRemoval ? (
      <CancelButton
        style={{ color: Colors.gray4 }}
        onCancel={() => navigate(Screens.SecuritySubmenu)}
      />
    ) : (
      <CancelConfirm />
    ),
})
BackupQuiz.navigationOptions = navOptionsForQuiz

const styles = StyleSheet.create({
  content: {
    paddingHorizontal: Spacing.Regular16,
    paddingTop: Spacing.Thick24,
    paddingBottom: Spacing.Smallest8,
  },
  words: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: Spacing.Smallest8,
  },
  // Three in a row: unless letters are large, none of them moves when a word comes in.
  slot: {
    flexGrow: 1,
    flexBasis: '30%',
    alignItems: 'center',
    paddingVertical: Spacing.Tiny4,
    borderWidth: 1,
    borderColor: Colors.gray2,
    borderRadius: 100,
  },
  filled: {
    minWidth: textLength(86), // the longest word's
    backgroundColor: Colors.gray1,
    borderColor: Colors.gray1,
  },
  slotText: { ...typeScale.bodySmall, color: Colors.gray3 },
  filledText: { color: Colors.black },
  reset: { alignSelf: 'center', marginTop: Spacing.Thick24 },
  question: {
    ...typeScale.bodyMedium,
    textAlign: 'center',
    marginTop: Spacing.Thick24,
    marginBottom: Spacing.Regular16,
  },
  ordinal: { ...typeScale.labelSemiBoldMedium },
  offer: {
    paddingVertical: Spacing.Small12,
    paddingHorizontal: Spacing.Regular16,
    borderWidth: 1,
    borderColor: Colors.accent,
    borderRadius: 100,
  },
  offerText: typeScale.labelSemiBoldMedium,
})
