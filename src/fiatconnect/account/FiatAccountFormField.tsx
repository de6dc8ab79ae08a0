/*
 * Draws one field of an account form: its label, an optional help dialog, a dropdown or a text
 * input, and an error beneath. The text itself lives with the caller, which gets each change
 * through onChange and hands back the value to show. What is kept here is the timing of the error:
 * a field starts out quiet, and speaks up after a pause in typing or when the user leaves an input
 * they have changed.
 */
import { useEffect, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { StyleSheet, View } from 'react-native'
import Dialog from 'src/components/Dialog'
import Dropdown from 'src/components/Dropdown'
import FieldError from 'src/components/FieldError'
import Text from 'src/components/Text'
import CTextInput from 'src/components/TextInput'
import { fieldFrame } from 'src/components/TextInputGroup'
import Touchable from 'src/components/Touchable'
import type { FormFieldParam } from 'src/fiatconnect/account/types'
import InfoIcon from 'src/icons/InfoIcon'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

/** In ms: what is still being typed isn't wrong yet. */
const SHOW_ERROR_DELAY = 1500

interface Props {
  field: FormFieldParam
  value: string
  /**
   * May be set while the field is still quiet; it isn't drawn until showsErrors is true.
   */
  errorMessage?: string
  /** With them the field is a choice. */
  allowedValues?: string[]
  onChange: (value: string) => void
}

export default function FiatAccountFormField(props: Props) {
  const { field, value, errorMessage, allowedValues, onChange } = props
  const { name, label, labels, placeholderText, keyboardType, infoDialog } = field
  const { t } = useTranslation()
  // Counts changes rather than noting that there was one, because each new count reruns the effect
  // below and so restarts its timer.
  const [changes, setChanges] = useState(0)
  const [showsErrors, setShowsErrors] = useState(false)

  useEffect(() => {
    // With changes at 0 ms and 1000 ms, the cleanup drops the first timer and errors show at 2500
    // ms. From then on they stay enabled, so a later mistake appears at once.
    if (!changes || showsErrors) return
    const timer = setTimeout(() => setShowsErrors(true), SHOW_ERROR_DELAY)
    return () => clearTimeout(timer)
  }, [changes, showsErrors])

  const change = (changed: string) => {
    setChanges((count) => count + 1)
    onChange(changed)
  }
  // A choice without a label of its own shows as its raw value. Before a choice is made this gives
  // an empty string, which is why the dropdown falls back to its prompt with || and not ??.
  const labelOf = (choice: string) => labels?.[choice] ?? choice

  return (
    <View style={styles.field}>
      {!!label && (
        <View style={styles.heading}>
          <Text style={styles.label}>{label}</Text>
          {infoDialog && <Help name={name} {...infoDialog} />}
        </View>
      )}
      {allowedValues ? (
        <Dropdown
          options={allowedValues.map((each) => ({ value: each, label: labelOf(each) }))}
          shownLabel={labelOf(value) || t('fiatDetailsScreen.selectItem')}
          onValueSelected={change}
          accessibilityLabel={label ?? placeholderText}
          testId={`picker-${name}`}
        />
      ) : (
        <CTextInput
          value={value}
          onChangeText={change}
          onBlur={() => changes && setShowsErrors(true)}
          placeholder={placeholderText}
          placeholderTextColor={Colors.gray4}
          keyboardType={keyboardType}
          isRewritten={keyboardType === 'phone-pad'}
          autoCorrect={false}
          autoCapitalize={name === 'institutionName' ? 'words' : 'none'}
          accessibilityLabel={label ?? placeholderText}
          style={styles.input}
          testID={`input-${name}`}
        />
      )}
      {showsErrors && !!errorMessage && (
        <FieldError testID={`errorMessage-${name}`}>{errorMessage}</FieldError>
      )}
    </View>
  )
}

function Help(props: { name: string } & NonNullable<FormFieldParam['infoDialog']>) {
  const { t } = useTranslation()
  const [isOpen, setIsOpen] = useState(false)
  return (
    <>
      <Touchable
        borderless
        onPress={() => setIsOpen(true)}
        accessibilityLabel={t('learnMore')}
        style={styles.help}
        testID={`infoIcon-${props.name}`}
      >
        <InfoIcon size={18} color={Colors.gray3} />
      </Touchable>
      <Dialog
        isVisible={isOpen}
        title={props.title}
        actionText={props.actionText}
        actionPress={() => setIsOpen(false)}
        testID={`dialog-${props.name}`}
      >
        {props.body}
      </Dialog>
    </>
  )
}

/**
 * The help button is 44 points high, but its margins of -12 above and below leave it 20 in the
 * heading's layout.
 */
const styles = StyleSheet.create({
  field: { gap: Spacing.Tiny4 },
  heading: { flexDirection: 'row', alignItems: 'center' },
  label: { ...typeScale.labelSmall, flexShrink: 1 },
  // Takes a finger without making its line higher.
  help: {
    width: 44,
    height: 44,
    marginVertical: -12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  input: { ...fieldFrame, flex: 0 },
})
