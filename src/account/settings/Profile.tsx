import type { NativeStackNavigationOptions } from '@react-navigation/native-stack'
import { useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import { saveName } from 'src/account/actions'
import { nameSelector } from 'src/account/selectors'
import { generateRandomUsername } from 'src/account/userNames'
import { showError, showMessage } from 'src/alert/actions'
import { ErrorMessages } from 'src/alert/ErrorMessages'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { SettingsEvents } from 'src/analytics/Events'
import Button, { BtnSizes } from 'src/components/Button'
import ContactCircleSelf from 'src/components/connected/ContactCircleSelf'
import FormField from 'src/components/FormField'
import FormTextInput from 'src/components/FormTextInput'
import ScreenLayout from 'src/components/ScreenLayout'
import TextButton from 'src/components/TextButton'
import BackButton from 'src/navigator/headers/BackButton'
import { emptyHeader } from 'src/navigator/headers/presets'
import { navigateBack } from 'src/navigator/NavigationService'
import { useDispatch, useSelector } from 'src/store/hooks'
import { Spacing } from 'src/styles/styles'

/** Where the user gives the wallet a name of their own. */
export default function Profile() {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const storedName = useSelector(nameSelector)
  const [name, setName] = useState(storedName ?? '')
  const [exampleName] = useState(generateRandomUsername)

  const generate = () => {
    AppAnalytics.track(SettingsEvents.profile_generate_name)
    setName(generateRandomUsername())
  }

  const save = () => {
    if (!name) {
      dispatch(showError(ErrorMessages.MISSING_FULL_NAME))
      return
    }
    AppAnalytics.track(SettingsEvents.profile_save)
    dispatch(saveName(name))
    dispatch(showMessage(t('nameSaved')))
    navigateBack()
  }

  return (
    <ScreenLayout
      contentStyle={styles.content}
      footer={<Button text={t('save')} size={BtnSizes.FULL} onPress={save} testID="SaveButton" />}
    >
      <View style={styles.picture}>
        <ContactCircleSelf size={48} />
      </View>
      <FormField label={t('profileName')}>
        <FormTextInput
          value={name}
          onChangeText={setName}
          placeholder={t('profileScreen.namePlaceholder', { exampleName })}
          accessibilityLabel={t('profileName')}
          testID="ProfileEditName"
        />
      </FormField>
      <TextButton onPress={generate} containerStyle={styles.generate} testID="GenerateNameButton">
        {t('profileScreen.generateName')}
      </TextButton>
    </ScreenLayout>
  )
}

Profile.navigationOptions = {
  ...emptyHeader,
  headerLeft: () => <BackButton eventName={SettingsEvents.profile_cancel} testID="BackButton" />,
} satisfies NativeStackNavigationOptions

const styles = StyleSheet.create({
  content: { padding: Spacing.Thick24 },
  picture: { alignItems: 'center', marginBottom: Spacing.Thick24 },
  generate: { alignSelf: 'center', marginTop: Spacing.Thick24 },
})
