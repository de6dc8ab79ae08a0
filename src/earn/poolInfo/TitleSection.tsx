import { type LayoutChangeEvent, StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { IconSize } from 'src/components/TokenIcon'
import TokenIcons from 'src/earn/TokenIcons'
import Trans from 'src/i18n/Trans'
import type { EarnPosition } from 'src/positions/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import type { TokenInfo } from 'src/tokens/types'

interface Props {
  title: string
  tokensInfo: TokenInfo[]
  providerName: string
  networkName: string
  onLayout: (event: LayoutChangeEvent) => void
}

export default function TitleSection({
  title,
  tokensInfo,
  providerName,
  networkName,
  onLayout,
}: Props) {
  return (
    <View style={styles.section} onLayout={onLayout} testID="TitleSection">
      <TokenIcons tokensInfo={tokensInfo} />
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <View style={styles.facts}>
        <Text style={styles.fact}>
          <Trans i18nKey="earnFlow.poolInfoScreen.chainName" values={{ networkName }}>
            <Text style={styles.name} />
          </Trans>
        </Text>
        <Text style={styles.fact}>
          <Trans i18nKey="earnFlow.poolInfoScreen.protocolName" values={{ providerName }}>
            <Text style={styles.name} />
          </Trans>
        </Text>
      </View>
    </View>
  )
}

/** The same in short, for the navigator's header. */
export function HeaderTitleSection({
  earnPosition,
  tokensInfo,
}: {
  earnPosition: EarnPosition
  tokensInfo: TokenInfo[]
}) {
  return (
    <View style={styles.header}>
      <TokenIcons tokensInfo={tokensInfo} size={IconSize.SMALL} />
      <Text numberOfLines={1} allowFontScaling={false} style={styles.headerTitle}>
        {earnPosition.displayProps.title}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  section: { gap: Spacing.Smallest8 },
  title: typeScale.titleMedium,
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Spacing.Thick24 },
  fact: { ...typeScale.bodyMedium, color: Colors.gray3, flexShrink: 1 },
  name: { ...typeScale.labelMedium, color: Colors.black },
  header: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
  headerTitle: { ...typeScale.labelSemiBoldMedium, flexShrink: 1 },
})
