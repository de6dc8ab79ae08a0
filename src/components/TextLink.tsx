import { Platform, StyleSheet, type TextProps } from 'react-native'
import Text from 'src/components/Text'
import { navigateToURI } from 'src/utils/linking'

interface Props extends Omit<TextProps, 'onPress' | 'style'> {
  url: string
}

/** Words within a text that lead to a web page outside the app. */
export default function TextLink({ url, ...textProps }: Props) {
  return (
    <Text
      {...textProps}
      {...(Platform.OS === 'web'
        ? // A true link, so that the browser's own ways with links work.
          { href: url, hrefAttrs: { target: '_blank', rel: 'noopener noreferrer' } }
        : { accessibilityRole: 'link', onPress: () => navigateToURI(url) })}
      style={styles.link}
    />
  )
}

const styles = StyleSheet.create({
  link: { textDecorationLine: 'underline' },
})
