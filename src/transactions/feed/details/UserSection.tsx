import { type ReactNode, useState } from 'react'
import { useTranslation } from 'react-i18next'
import { LayoutAnimation, StyleSheet, View } from 'react-native'
import AccountNumber from 'src/components/connected/AccountNumber'
import Expandable from 'src/components/Expandable'
import Text from 'src/components/Text'
import Touchable from 'src/components/Touchable'
import { Screens } from 'src/navigator/Screens'
import { getDisplayName } from 'src/recipients/recipient'
import type { Recipient } from 'src/recipients/types'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { getDisplayNumberInternational } from 'src/utils/phoneNumbers'

const labels = { received: 'receivedFrom', sent: 'sentTo', withdrawn: 'withdrawnTo' } as const

interface Props {
  type: keyof typeof labels
  recipient: Recipient
  avatar: ReactNode
  expandable?: boolean
  testID?: string
}

/** Who the other side is; a press shows the address. */
export default function UserSection({
  type,
  recipient,
  avatar,
  expandable = true,
  testID = '',
}: Props) {
  const { t } = useTranslation()
  const [isExpanded, setIsExpanded] = useState(false)
  const { e164PhoneNumber, address = '' } = recipient

  const toggle = () => {
    LayoutAnimation.easeInEaseOut()
    setIsExpanded(!isExpanded)
  }

  return (
    <View>
      <View style={styles.header}>
        <View style={styles.lines}>
          <Text style={styles.label}>{t(labels[type])}</Text>
          <Touchable
            onPress={toggle}
            hitSlop={hitSlop}
            disabled={!expandable}
            aria-expanded={expandable ? isExpanded : undefined}
          >
            <Expandable isExpandable={expandable && !e164PhoneNumber} isExpanded={isExpanded}>
              <Text
                style={styles.name}
                numberOfLines={recipient.name ? 1 : undefined}
                testID={`${testID}/name`}
              >
                {getDisplayName(recipient, t)}
              </Text>
            </Expandable>
            {!!e164PhoneNumber && (
              <Expandable isExpandable={expandable} isExpanded={isExpanded}>
                <Text style={styles.number} testID={`${testID}/number`}>
                  {getDisplayNumberInternational(e164PhoneNumber)}
                </Text>
              </Expandable>
            )}
          </Touchable>
        </View>
        <View style={styles.avatar}>{avatar}</View>
      </View>
      {isExpanded && (
        <View style={styles.box}>
          <Text style={styles.label}>{t('accountAddressLabel')}</Text>
          <AccountNumber address={address} location={Screens.TransactionDetailsScreen} />
        </View>
      )}
    </View>
  )
}

const hitSlop = { top: 10, bottom: 10 }

const styles = StyleSheet.create({
  header: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: Spacing.Smallest8 },
  lines: { flexGrow: 1, maxWidth: '100%' },
  avatar: { minWidth: '25%', alignItems: 'flex-end' },
  label: { ...typeScale.labelSemiBoldSmall, color: Colors.gray3, marginBottom: Spacing.Tiny4 },
  name: {
    ...typeScale.bodyMedium,
    color: Colors.black,
    flexShrink: 1,
    marginRight: Spacing.Smallest8,
  },
  number: {
    ...typeScale.bodySmall,
    color: Colors.gray4,
    flexShrink: 1,
    marginRight: Spacing.Smallest8,
  },
  box: {
    marginTop: Spacing.Smallest8,
    padding: Spacing.Regular16,
    borderRadius: 4,
    backgroundColor: Colors.gray1,
  },
})
