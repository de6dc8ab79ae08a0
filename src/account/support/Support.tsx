import { useTranslation } from 'react-i18next'
import ScreenLayout from 'src/components/ScreenLayout'
import { SettingsItemTextValue } from 'src/components/SettingsItem'
import { headerWithTitle } from 'src/navigator/headers/presets'
import { navigate } from 'src/navigator/NavigationService'
import { Screens } from 'src/navigator/Screens'
import { DynamicConfigs } from 'src/statsig/constants'
import { useDynamicConfigParams } from 'src/statsig/hooks'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { navigateToURI } from 'src/utils/linking'

export default function Support() {
  const { t } = useTranslation()
  const { links } = useDynamicConfigParams(DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG])
  return (
    <ScreenLayout>
      {!!links.faq && (
        <SettingsItemTextValue
          testID="FAQLink"
          title={t('faq')}
          onPress={() => navigateToURI(links.faq)}
          isExternalLink
        />
      )}
      {!!links.forum && (
        <SettingsItemTextValue
          testID="ForumLink"
          title={t('forum')}
          onPress={() => navigateToURI(links.forum)}
          isExternalLink
        />
      )}
      <SettingsItemTextValue
        testID="SupportContactLink"
        title={t('contact')}
        onPress={() => navigate(Screens.SupportContact)}
        showChevron
        borderless
      />
    </ScreenLayout>
  )
}

Support.navigationOptions = headerWithTitle('help')
