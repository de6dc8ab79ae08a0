import { StyleSheet } from 'react-native'
import Text from 'src/components/Text'
import type { TermsType } from 'src/earn/types'
import Trans from 'src/i18n/Trans'
import type { EarnPosition } from 'src/positions/types'
import { DynamicConfigs } from 'src/statsig/constants'
import { StatsigDynamicConfigs } from 'src/statsig/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'

/** By the app's id: what there is to read of providers that have no terms. */
const PROVIDER_DOCUMENTS_URL = new Map([['beefy', 'https://docs.beefy.finance/']])
const APP_TERMS_URL = DynamicConfigs[StatsigDynamicConfigs.APP_CONFIG].defaultValues.links.tos

interface Props {
  pool: EarnPosition
  onOpen: (type: TermsType, url: string) => void
}

/** What the user accepts by depositing. */
export default function TermsFooter({ pool, onOpen }: Props) {
  const { termsUrl } = pool.dataProps
  const documentsUrl = PROVIDER_DOCUMENTS_URL.get(pool.appId)
  const values = { providerName: pool.appName }
  const link = (type: TermsType, url: string) => (
    <Text role="link" style={styles.link} onPress={() => onOpen(type, url)} />
  )
  if (termsUrl) {
    return (
      <Text style={styles.footer}>
        <Trans i18nKey="earnFlow.depositBottomSheet.footerV1_93" values={values}>
          {link('providerTermsAndConditions', termsUrl)}
        </Trans>
      </Text>
    )
  }
  if (!documentsUrl) return null
  return (
    <Text style={styles.footer}>
      <Trans i18nKey="earnFlow.depositBottomSheet.noTermsUrlFooter" values={values}>
        {link('providerDocuments', documentsUrl)}
        {link('appTermsAndConditions', APP_TERMS_URL)}
      </Trans>
    </Text>
  )
}

const styles = StyleSheet.create({
  footer: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  link: { textDecorationLine: 'underline' },
})
