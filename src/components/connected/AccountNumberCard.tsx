import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native'
import Card from 'src/components/Card'
import AccountNumber from 'src/components/connected/AccountNumber'

interface Props {
  address: string
  style?: StyleProp<ViewStyle>
}

export default function AccountNumberCard({ address, style }: Props) {
  return (
    <Card rounded style={[styles.card, style]}>
      <AccountNumber address={address} touchDisabled />
    </Card>
  )
}

const styles = StyleSheet.create({
  card: { alignItems: 'center', justifyContent: 'center' },
})
