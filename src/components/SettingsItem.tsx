import { type ReactNode, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import ListItem from 'src/components/ListItem'
import Switch from 'src/components/Switch'
import Text from 'src/components/Text'
import CTextInput from 'src/components/TextInput'
import ForwardChevron from 'src/icons/ForwardChevron'
import OpenLinkIcon from 'src/icons/OpenLinkIcon'
import { textLength } from 'src/platform/textScaling'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** The rows of the settings pages. */

interface ItemProps {
  title: string
  testID?: string
}

const Title = ({ children }: { children: string }) => <Text style={styles.title}>{children}</Text>

interface TextValueProps extends ItemProps {
  value?: string | null
  showChevron?: boolean
  onPress?: () => void
  isValueActionable?: boolean
  icon?: ReactNode
  borderless?: boolean
  isExternalLink?: boolean
}

export function SettingsItemTextValue({
  testID,
  title,
  value,
  showChevron = false,
  onPress,
  isValueActionable = false,
  icon,
  borderless,
  isExternalLink = false,
}: TextValueProps) {
  return (
    <ListItem onPress={onPress} testID={testID} borderless={borderless}>
      <View style={styles.row}>
        {icon}
        <View style={styles.texts}>
          <Title>{title}</Title>
          {!!value && (
            <Text
              style={[styles.value, isValueActionable && styles.actionable]}
              testID={`${testID ?? title}/value`}
            >
              {value}
            </Text>
          )}
        </View>
        {(!!value || showChevron) && (
          <ForwardChevron height={12} color={isValueActionable ? Colors.accent : Colors.gray3} />
        )}
        {isExternalLink && <OpenLinkIcon size={16} color={Colors.black} />}
      </View>
    </ListItem>
  )
}

interface SwitchProps extends ItemProps {
  value: boolean
  onValueChange: (value: boolean) => void
  details?: string
}

export function SettingsItemSwitch({ testID, title, value, onValueChange, details }: SwitchProps) {
  return (
    <ListItem>
      <View style={styles.row}>
        <Title>{title}</Title>
        <Switch
          value={value}
          onValueChange={onValueChange}
          accessibilityLabel={title}
          testID={testID}
        />
      </View>
      {!!details && <Text style={styles.details}>{details}</Text>}
    </ListItem>
  )
}

interface InputProps extends ItemProps {
  value: string
  onValueChange: (value: string) => void
  placeholder?: string
}

export function SettingsItemInput({
  testID,
  title,
  value,
  onValueChange,
  placeholder,
}: InputProps) {
  const [isFocused, setIsFocused] = useState(false)
  return (
    <ListItem>
      <View style={styles.row}>
        <Title>{title}</Title>
        <CTextInput
          value={value}
          onChangeText={onValueChange}
          placeholder={placeholder}
          accessibilityLabel={title}
          onFocus={() => setIsFocused(true)}
          onBlur={() => setIsFocused(false)}
          showClearButton={false}
          multiline
          numberOfLines={1} // to begin with
          style={styles.input}
          inputStyle={[styles.inputText, isFocused && styles.focused]}
          testID={testID}
        />
      </View>
    </ListItem>
  )
}

interface CtaProps extends ItemProps {
  cta: ReactNode
  showChevron?: boolean
  onPress?: () => void
}

export function SettingsItemCta({ testID, title, cta, showChevron, onPress }: CtaProps) {
  return (
    <ListItem onPress={onPress} testID={testID}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Title>{title}</Title>
          {cta}
        </View>
        {showChevron && <ForwardChevron height={12} color={Colors.gray3} />}
      </View>
    </ListItem>
  )
}

interface ExpandedProps extends ItemProps {
  details?: string
  onPress?: () => void
  borderless?: boolean
  icon?: ReactNode
}

export function SettingsExpandedItem({
  testID,
  title,
  details,
  onPress,
  borderless,
  icon,
}: ExpandedProps) {
  return (
    <ListItem onPress={onPress} testID={testID} borderless={borderless}>
      <View style={styles.row}>
        {icon}
        <Title>{title}</Title>
      </View>
      {!!details && <Text style={styles.details}>{details}</Text>}
    </ListItem>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Small12 },
  // With large texts the value goes below the title.
  texts: {
    flex: 1,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: Spacing.Small12,
  },
  title: {
    ...typeScale.bodyMedium,
    color: Colors.black,
    flexGrow: 1,
    flexShrink: 1,
    flexBasis: textLength(96),
    minWidth: 0, // browsers would let a long word push the text out of the row
  },
  value: { ...typeScale.bodyMedium, color: Colors.gray4, flexShrink: 1 },
  actionable: { color: Colors.accent },
  details: { ...typeScale.bodySmall, color: Colors.gray4, marginTop: Spacing.Smallest8 },
  input: { flex: 0, minWidth: 160 },
  inputText: { textAlign: 'right', color: Colors.gray4 },
  focused: { color: Colors.black },
})
