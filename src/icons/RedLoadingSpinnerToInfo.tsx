import SpinnerToMark from 'src/components/SpinnerToMark'
import { Colors } from 'src/styles/colors'

export default function RedLoadingSpinnerToInfo() {
  return (
    <SpinnerToMark
      color={Colors.error}
      mark="M16 15.5V22M16 10.5V10.6"
      testID="RedLoadingSpinnerToInfo"
    />
  )
}
