import { getEmojiFlag, type TCountryCode } from 'countries-list'
import { StyleSheet, View } from 'react-native'
import Text from 'src/components/Text'
import { Colors } from 'src/styles/colors'
import { typeScale } from 'src/styles/fonts'
import { Spacing } from 'src/styles/styles'
import { getRegionCode, parsePhoneNumber } from 'src/utils/phoneNumbers'

interface Props {
  e164PhoneNumber: string
  defaultCountryCode?: string | null
  textColor?: string
}

export default function PhoneNumberWithFlag({
  e164PhoneNumber,
  defaultCountryCode,
  textColor = Colors.black,
}: Props) {
  const parsed = parsePhoneNumber(e164PhoneNumber, defaultCountryCode)
  const region = parsed?.regionCode || getRegionCode(e164PhoneNumber)
  return (
    <View style={styles.row}>
      {!!region && <Text style={typeScale.labelSmall}>{getEmojiFlag(region as TCountryCode)}</Text>}
      <Text style={[typeScale.labelSmall, { color: textColor }]}>
        {parsed?.displayNumberInternational}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Spacing.Smallest8 },
})
