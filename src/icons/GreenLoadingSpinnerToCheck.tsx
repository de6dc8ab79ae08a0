import SpinnerToMark from 'src/components/SpinnerToMark'
import { Colors } from 'src/styles/colors'

export default function GreenLoadingSpinnerToCheck() {
  return (
    <SpinnerToMark
      color={Colors.accent}
      mark="M10.5 16.5L14.3 20.3L21.5 12.5"
      testID="GreenLoadingSpinnerToCheck"
    />
  )
}
