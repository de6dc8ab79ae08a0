import Spinner from 'src/components/Spinner'

export default function GreenLoadingSpinner({ height = 64 }: { height?: number }) {
  return <Spinner size={height} testID="GreenLoadingSpinner" />
}
