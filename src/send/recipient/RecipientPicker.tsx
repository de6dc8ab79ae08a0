import type { ReactElement, ReactNode } from 'react'
import { useTranslation } from 'react-i18next'
import {
  FlatList,
  Keyboard,
  Platform,
  type StyleProp,
  StyleSheet,
  type ViewStyle,
} from 'react-native'
import { shallowEqual } from 'react-redux'
import ActivityIndicator from 'src/components/ActivityIndicator'
import ContactCircle from 'src/components/ContactCircle'
import Text from 'src/components/Text'
import QuestionIcon from 'src/icons/QuestionIcon'
import {
  addressToVerificationStatusSelector,
  e164NumberToAddressSelector,
} from 'src/identity/selectors'
import Logo from 'src/images/Logo'
import {
  getDisplayDetail,
  getDisplayName,
  getRecipientVerificationStatus,
} from 'src/recipients/recipient'
import { type Recipient, RecipientVerificationStatus } from 'src/recipients/types'
import ChoiceRow, { Badge } from 'src/send/recipient/ChoiceRow'
import { useSelector } from 'src/store/hooks'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'

interface Props {
  recipients: Recipient[]
  onSelectRecipient: (recipient: Recipient) => void
  selectedRecipient?: Recipient
  isSelectedRecipientLoading: boolean
  /** Over the rows, when there are any. */
  title?: string
  /** Scrolls with the rows. */
  header?: ReactNode
  /** In place of the rows, when there are none. */
  empty?: ReactElement
  style?: StyleProp<ViewStyle>
  testID?: string
}

/** The list scrolls by itself, so of a thousand contacts it draws only those in sight. */
export default function RecipientPicker({
  recipients,
  onSelectRecipient,
  selectedRecipient,
  isSelectedRecipientLoading,
  title,
  header,
  empty,
  style,
  testID,
}: Props) {
  return (
    <FlatList
      data={recipients}
      keyExtractor={({ address, e164PhoneNumber }) => `${address}/${e164PhoneNumber}`}
      renderItem={({ item }) => {
        const selected = shallowEqual(item, selectedRecipient)
        return (
          <RecipientItem
            recipient={item}
            onSelectRecipient={onSelectRecipient}
            selected={selected}
            loading={selected && isSelectedRecipientLoading}
          />
        )
      }}
      ListHeaderComponent={
        <>
          {header}
          {!!title && recipients.length > 0 && <Text style={styles.title}>{title}</Text>}
        </>
      }
      ListEmptyComponent={empty}
      style={style}
      keyboardShouldPersistTaps="handled"
      // A browser scrolls to a field that gets the focus, too, and "on-drag" would take the focus away.
      keyboardDismissMode={Platform.OS === 'web' ? 'none' : 'on-drag'}
      testID={testID}
    />
  )
}

interface ItemProps extends Pick<Props, 'onSelectRecipient'> {
  recipient: Recipient
  selected: boolean
  loading: boolean
}

function RecipientItem({ recipient, onSelectRecipient, selected, loading }: ItemProps) {
  const { t } = useTranslation()
  const usesApp = useSelector(
    (state) =>
      getRecipientVerificationStatus(
        recipient,
        e164NumberToAddressSelector(state),
        addressToVerificationStatusSelector(state)
      ) === RecipientVerificationStatus.VERIFIED
  )
  const onPress = () => {
    Keyboard.dismiss()
    onSelectRecipient(recipient)
  }
  return (
    <ChoiceRow
      picture={
        <ContactCircle
          recipient={recipient}
          backgroundColor={Colors.gray1}
          foregroundColor={Colors.black}
          borderColor={Colors.gray2}
          DefaultIcon={UnknownAvatar}
        />
      }
      badge={
        usesApp && (
          <Badge color={Colors.accent} testID="RecipientItem/AppIcon">
            <Logo size={10} color={Colors.white} />
          </Badge>
        )
      }
      title={getDisplayName(recipient, t)}
      // The end of an address or a number is what tells it from others.
      titleLines={recipient.name ? 1 : undefined}
      subtitle={recipient.name && getDisplayDetail(recipient)}
      end={loading && <ActivityIndicator testID="RecipientItem/ActivityIndicator" />}
      selected={selected}
      onPress={onPress}
      testID="RecipientItem"
    />
  )
}

const UnknownAvatar = () => <QuestionIcon />

const styles = StyleSheet.create({
  title: {
    ...typeScale.labelSmall,
    color: Colors.gray3,
    paddingHorizontal: Spacing.Thick24,
    paddingVertical: Spacing.Smallest8,
  },
})
