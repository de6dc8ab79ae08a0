import { useTranslation } from 'react-i18next'
import { AppAnalytics } from 'src/analytics/AppAnalytics'
import { HomeEvents } from 'src/analytics/Events'
import { toggleHideBalances } from 'src/app/actions'
import Touchable from 'src/components/Touchable'
import EyeIcon from 'src/icons/EyeIcon'
import HiddenEyeIcon from 'src/icons/HiddenEyeIcon'
import { useDispatch } from 'src/store/hooks'
import { iconHitslop } from 'src/styles/styles'

/** Hides all amounts of the wallet tab from people who look over the user's shoulder. */
export default function HideBalanceButton({ hideBalance }: { hideBalance: boolean }) {
  const { t } = useTranslation()
  const dispatch = useDispatch()
  const handlePress = () => {
    AppAnalytics.track(hideBalance ? HomeEvents.show_balances : HomeEvents.hide_balances)
    dispatch(toggleHideBalances())
  }
  return (
    <Touchable
      onPress={handlePress}
      hitSlop={iconHitslop}
      accessibilityRole="switch"
      accessibilityState={{ checked: !hideBalance }}
      accessibilityLabel={t('totalValue')}
      testID="HideBalanceButton"
    >
      {hideBalance ? <HiddenEyeIcon /> : <EyeIcon />}
    </Touchable>
  )
}
