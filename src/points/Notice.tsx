import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import Button, { BtnSizes, BtnTypes, type ButtonProps } from 'src/components/Button'
import Text from 'src/components/Text'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  picture?: ReactNode
  title: string
  description: string
  button?: Pick<ButtonProps, 'text' | 'onPress' | 'type' | 'testID'>
  testID?: string
}

/** A message in the middle of all the room there is, with its button at the bottom. */
export default function Notice({ picture, title, description, button, testID }: Props) {
  return (
    <View style={styles.notice} testID={testID}>
      <View style={styles.message}>
        {picture}
        <Text accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Text style={styles.description}>{description}</Text>
      </View>
      {button && <Button type={BtnTypes.SECONDARY} size={BtnSizes.FULL} {...button} />}
    </View>
  )
}

const styles = StyleSheet.create({
  notice: { flexGrow: 1, gap: Spacing.Thick24, padding: Spacing.Thick24 },
  message: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: Spacing.Regular16 },
  title: { ...typeScale.titleSmall, textAlign: 'center' },
  description: { ...typeScale.bodySmall, textAlign: 'center' },
})
