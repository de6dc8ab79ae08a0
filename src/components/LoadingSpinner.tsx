/*
 * Gives Spinner a default size of 40 and a fixed test id.
 */
import Spinner from 'src/components/Spinner'

export default function LoadingSpinner({ width = 40 }: { width?: number }) {
  return <Spinner size={width} testID="LoadingSpinner" />
}
