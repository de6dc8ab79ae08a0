import { NavigationRouteContext } from '@react-navigation/native'
import { use } from 'react'
import { useTranslation } from 'react-i18next'
import InLineNotification, { NotificationVariant } from 'src/components/InLineNotification'
import { useSelector } from 'src/store/hooks'

/** Whether a payment runs that this screen hasn't begun: its button waits for the end of that one. */
export function useWaitsForAnother(): boolean {
  const here = use(NavigationRouteContext)?.key
  return useSelector(
    ({ transactions: { paymentUnderWay } }) => !!paymentUnderWay && paymentUnderWay.screen !== here
  )
}

/** Says so. In a sheet of a screen, the screen itself has to ask the hook. */
export default function AnotherPaymentFirst({ screen }: { screen: string }) {
  const { t } = useTranslation()
  return (
    <InLineNotification
      variant={NotificationVariant.Info}
      description={t('anotherPaymentFirst')}
      testID={`${screen}/AnotherFirst`}
    />
  )
}
