import Button, { type ButtonProps } from 'src/components/Button'
import { useSelector } from 'src/store/hooks'
import { isPayingSelector } from 'src/transactions/selectors'

/** The button that makes a payment. It is off, with a spinner, while any payment runs. */
export default function PayButton({ disabled, showLoading, ...button }: ButtonProps) {
  const isPaying = useSelector(isPayingSelector)
  return (
    <Button {...button} disabled={disabled || isPaying} showLoading={showLoading || isPaying} />
  )
}
