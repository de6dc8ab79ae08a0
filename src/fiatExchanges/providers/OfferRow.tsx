import type { ReactNode } from 'react'
import { Image, StyleSheet, View } from 'react-native'
import ListItem from 'src/components/ListItem'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  title?: string
  headline: ReactNode
  info?: string
  logo?: string
  /** What stands at the right end: in place of a logo, or to name it. */
  name?: string
  /** Above the headline. */
  tag?: ReactNode
  onPress: () => void
  testIDs?: Partial<Record<'row' | 'headline' | 'info' | 'provider', string>>
}

/** One way to buy or sell. */
export default function OfferRow(props: Props) {
  const { title, headline, info, logo, name, tag, onPress, testIDs = {} } = props
  return (
    <ListItem onPress={onPress} testID={testIDs.row}>
      <View style={styles.row}>
        <View style={styles.texts}>
          {!!title && <Text style={styles.title}>{title}</Text>}
          {tag}
          <Text style={styles.headline} testID={testIDs.headline}>
            {headline}
          </Text>
          {!!info && (
            <Text style={styles.info} testID={testIDs.info}>
              {info}
            </Text>
          )}
        </View>
        <View style={styles.provider} testID={testIDs.provider}>
          {logo ? (
            <Image
              source={{ uri: logo }}
              resizeMode="contain"
              style={styles.logo}
              accessibilityLabel={name}
              testID={`image-${name}`}
            />
          ) : (
            <Text style={styles.name}>{name}</Text>
          )}
        </View>
      </View>
    </ListItem>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.Smallest8 },
  texts: { flexGrow: 1, flexBasis: 160, gap: Spacing.Tiny4, alignItems: 'flex-start' },
  title: { ...typeScale.labelSmall, color: Colors.gray4 },
  headline: typeScale.labelSemiBoldMedium,
  info: { ...typeScale.bodyXSmall, color: Colors.gray4 },
  provider: { maxWidth: '100%', marginLeft: 'auto' },
  logo: { width: 80, height: 40 },
  name: { ...typeScale.labelSmall, textAlign: 'right' },
})
