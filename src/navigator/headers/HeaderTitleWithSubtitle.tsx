import type { ReactNode } from 'react'
import { View } from 'react-native'
import Text from 'src/components/Text'
import { styles } from 'src/navigator/headers/styles'

interface Props {
  title?: ReactNode
  subTitle?: ReactNode
  testID?: string
}

/** The top bar doesn't grow with the device's text size, so neither do its texts. */
const singleLine = { numberOfLines: 1, ellipsizeMode: 'tail', allowFontScaling: false } as const

export default function HeaderTitleWithSubtitle({ title, subTitle, testID }: Props) {
  return (
    <View style={styles.header} testID={testID}>
      {!!title && (
        <Text
          testID="HeaderTitle"
          accessibilityRole="header"
          style={[styles.headerTitle, styles.screenHeader]}
          {...singleLine}
          numberOfLines={subTitle ? 1 : 2}
        >
          {title}
        </Text>
      )}
      {!!subTitle && (
        <Text testID="HeaderSubTitle" style={styles.headerSubTitle} {...singleLine}>
          {subTitle}
        </Text>
      )}
    </View>
  )
}
